/*
 * Checks on creation whether saving works and, if it doesn't, holds back the greeting and opens a
 * notice with a voice line shortly after the first frame.
 */
#include "hub/popups/unsaved_notice.h"

#include "core/audio/audio_manager.h"
#include "engine/base/at_start.h"
#include "engine/device/save_file.h"
#include "hub/popups/open_popup.h"

namespace Hub {

using namespace Engine;

static const Registered<UnsavedNotice> registered;

// Shared by all instances, so coming back to the scene doesn't repeat the notice.
static bool wasTold = false;
static const AtStart reset([] { wasTold = false; });

void UnsavedNotice::Describe(Fields& field) {
    field("popup", _popup);
    field("vo", _vo);
    field("greeting", _greeting);
}

void UnsavedNotice::OnCreated() {
    // Once told, saving isn't even tried here.
    _isNeeded = !wasTold && !SaveFile::TryAgain();
    if (_isNeeded && _greeting) _greeting->SetActive(false);
}

void UnsavedNotice::OnFirstFrame() {
    if (_isNeeded) CallLater(1.5f, &UnsavedNotice::Tell);  // the menu has come in
}

void UnsavedNotice::Tell() {
    if (!OpenPopup<Popup>("unsaved popup", _popup.Get())) return;
    // Set only after the popup has opened; if that fails, the next instance tries again.
    wasTold = true;
    Tidewell::Audio::AudioManager::Say(_vo);
}

}  // namespace Hub
