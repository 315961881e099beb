#pragma once
#include "games/common/game_state.h"
#include "games/sidescrolling/bars/power_bar.h"
#include "games/sidescrolling/bars/word_magic_bar.h"
#include "games/sidescrolling/flight/player.h"
#include "hub/help_controller.h"

namespace SideScrolling {

// The word is shown and sounded out.
class SideScrollingStateWordMagic final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { m_wordMagicPanel->Object().SetActive(false); }

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<SideScrollingPlayer> m_player;
    Engine::Ref<SideScrollingUIWordMagicBar> m_wordMagicBar;
    Engine::Ref<SideScrollingUIWordMagicPanel> m_wordMagicPanel;
};

// Its first letter flies in.
class SideScrollingStateIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<SideScrollingPlayer> m_player;
    Engine::Ref<SideScrollingUIPowerBar> m_powerBar;
    Engine::AssetReference m_voIntroAssetReference, m_voReadySteadyGoAssetReference;
};

// How to steer, once in a play: the child may try it at once.
class SideScrollingStateInstructions final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<SideScrollingPlayer> m_player;
    Engine::Ref<HelpController> _hand;
    Engine::AssetReference m_voInstructionUpAssetReference, m_voInstructionDownAssetReference;
    bool m_playedInstruction = false;
};

// All letters are there: they sound out and are the thing, which flies to the others.
class SideScrollingStateComplete final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<SideScrollingUIWordMagicBar> m_wordMagicBar;
    Engine::AssetReference m_voCompleteAssetReference;
};

}  // namespace SideScrolling
