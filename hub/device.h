#pragma once

// What the hub wants to know of the device.
namespace Hub::HubGlobals {

bool CheckInternetConnection();
bool IsLocalUK();  // some films are different there

}  // namespace Hub::HubGlobals
