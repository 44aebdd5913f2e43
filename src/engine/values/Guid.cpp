/*
 * Turns 16 random bytes from the system into a UUID of 36 lower-case characters, and throws when
 * the system can't deliver them.
 */
#include "engine/values/Guid.h"

#include <unistd.h>

#include <system_error>

std::string NewGuid() {
    std::uint32_t bits[4];
    if (::getentropy(bits, sizeof bits) != 0) throw std::system_error(errno, std::generic_category(), "uid");
    bits[1] = (bits[1] & 0xffff0fffu) | 0x4000u; // version 4
    // The top two bits become 10, the standard variant.
    bits[2] = (bits[2] & 0x3fffffffu) | 0x80000000u;
    char text[37];
    std::snprintf(text, sizeof text, "%08x-%04x-%04x-%04x-%04x%08x", bits[0], bits[1] >> 16, bits[1] & 0xffff,
                  bits[2] >> 16, bits[2] & 0xffff, bits[3]);
    return text;
}
