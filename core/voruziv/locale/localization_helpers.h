#pragma once
#include <string>
#include <string_view>

#include "engine/data/loading.h"
#include "engine/data/text_tables.h"
#include "engine/scene/component.h"

// Which tables hold the spoken lines, the mouths' movements and the texts of each language, and what stands in them.
namespace Tidewell::VorUziv {

// Names the three tables. Without such an asset, or where a name is blank, the default holds.
class LocalizationTableNames : public Engine::DataAsset {
public:
    static constexpr std::string_view FILE_NAME = "so-localization-table-names";  // where such an asset is looked for
    static constexpr std::string_view DEFAULT_AUDIO_ASSET_TABLE = "AudioAssetTable";
    static constexpr std::string_view DEFAULT_LIPSYNC_ASSET_TABLE = "LipSyncAssetTable";
    static constexpr std::string_view DEFAULT_COPY_STRING_TABLE = "CopyStringTable";

    static std::string AudioAssetTable();
    static std::string LipSyncAssetTable();
    static std::string CopyStringTable();

    static LocalizationTableNames* activeConfig();  // looked for once, until the cache is reset
    static void ResetCache();
    static std::string Resolve(std::string_view configured, std::string_view fallback);

    void Describe(Engine::Fields& field) override;

private:
    std::string _audioAssetTable{DEFAULT_AUDIO_ASSET_TABLE};
    std::string _lipSyncAssetTable{DEFAULT_LIPSYNC_ASSET_TABLE};
    std::string _copyStringTable{DEFAULT_COPY_STRING_TABLE};
};

class LocalizationHelper {
public:
    // Overrides the names of the tables; a blank one leaves what holds.
    static void Init(std::string_view audioTable, std::string_view lipSyncTable, std::string_view copyTable);
};

class CopyLocalizationHelper {
public:
    static std::string COPY_STRING_TABLE_NAME();
    static const std::string* GetLocalizedCopy(std::string_view key);  // null when there is none
};

namespace Audio {

class AudioLocalizationHelper {
public:
    static void Init();            // at once
    static void LoadAssetTable();  // when the tables are there
    static bool isInitialised();

    static std::string AUDIO_ASSET_TABLE_NAME();
    static void SetAudioAssetTableName(std::string name);

    // The clip of a line in the present language; an invalid handle when there is none.
    static Engine::LoadHandle GetAudioClipAssetReference(const Engine::Referable* owner, std::string_view key);
    static void ReleaseReference(std::string_view key);
    static bool DoesTableContainKey(std::string_view key);
};

class LipSyncLocalizationHelper {
public:
    static std::string LIPSYNC_ASSET_TABLE_NAME();
    static bool DoesTableContainKey(std::string_view key);

    template <class T>
    static Engine::LoadHandle GetLipSyncAssetReference(const Engine::Referable* owner, std::string_view key) {
        return Engine::TextTables::LoadAsset<T>(owner, LIPSYNC_ASSET_TABLE_NAME(), key);
    }
};

}  // namespace Audio
}  // namespace Tidewell::VorUziv
