#include <md5.h>

#include "framework/text/TextUtils.h"

Text MyUtils::Md5Sum(std::string_view strToEncrypt) {
    char digits[MD5_DIGEST_STRING_LENGTH];
    return MD5Data(reinterpret_cast<const std::uint8_t*>(strToEncrypt.data()), strToEncrypt.size(), digits);
}
