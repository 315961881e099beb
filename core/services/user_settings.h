#pragma once

namespace Engine {
class DataAsset;
}

namespace Services {

// Fills in what the content must not know of a data asset: addresses, projects and keys of services. Whoever runs them
// writes it to services.json in the app's own folder on the device, below the key of each asset:
//     { "services/cloud": { "address": "https://values.example", "projectId": "letters", "apiKey": "..." } }
// Without that file the app does without them.
void TakeUserSettings(Engine::DataAsset& asset);

}  // namespace Services
