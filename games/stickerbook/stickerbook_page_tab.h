#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/ui/image.h"
#include "hub/letter.h"

namespace Stickerbook {

enum class TabType { Singles, Blends, Teams, Vowels, Specials };

// A tab at the edge of the book, for one group of letters or for a season.
class StickerbookPageTab : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    TabType tabType() const { return m_tabType; }
    bool HasCharacters() const { return !Characters().empty(); }  // a group may still wait for its first one
    void ShowNews() const;                                        // a star, while a character there is new
    void Select() { m_image->color = m_selectedColor; }
    void Deselect() { m_image->color = m_defaultColor; }

    Engine::Event<StickerbookPageTab&> EventClick;

private:
    std::vector<std::string> Characters() const;

    TabType m_tabType = TabType::Singles;
    Engine::Color m_defaultColor, m_selectedColor;
    Engine::AssetReference m_sfxReference;
    Engine::Ref<Engine::Image> m_image;
    Engine::Ref<Engine::SceneObject> _newStar;
};

}  // namespace Stickerbook
