#include "services/MyFacebookUtil.h"

namespace MyFacebookUtil {
Text GetFacebookAvatarURL(const Text& facebookID, int size) {
    if (facebookID.empty()) return "";
    const std::string pixels = std::to_string(size);
    return GraphAddress + facebookID + "/picture?type=square&height=" + pixels + "&width=" + pixels + "&access_token=";
}
}
