#pragma once

namespace AudioDeviceUtil {

// Then what plays is heard late.
bool IsBluetoothOutput();

}  // namespace AudioDeviceUtil
