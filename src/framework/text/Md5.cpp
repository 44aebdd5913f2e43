#include "framework/text/TextUtils.h"

namespace {

constexpr int kTurns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

std::uint32_t Sine(int step) {
    return static_cast<std::uint32_t>(std::floor(std::fabs(std::sin(step + 1)) * 4294967296.0));
}

using State = std::array<std::uint32_t, 4>;

void AddBlock(State& state, const char* block) {
    static const auto kSines = [] {
        std::array<std::uint32_t, 64> sines{};
        for (int step = 0; step < 64; step++) sines[static_cast<std::size_t>(step)] = Sine(step);
        return sines;
    }();
    std::uint32_t words[16];
    std::memcpy(words, block, sizeof words); // little-endian, as the machines we run on
    auto [a, b, c, d] = state;
    for (std::uint32_t step = 0; step < 64; step++) {
        const std::uint32_t round = step / 16;
        const std::uint32_t mixed[] = {(b & c) | (~b & d), (d & b) | (~d & c), b ^ c ^ d, c ^ (b | ~d)};
        const std::uint32_t word[] = {step, 5 * step + 1, 3 * step + 5, 7 * step};
        const std::uint32_t sum = a + mixed[round] + kSines[step] + words[word[round] % 16];
        a = d;
        d = c;
        c = b;
        b += std::rotl(sum, kTurns[round][step % 4]);
    }
    const State added = {a, b, c, d};
    for (std::size_t i = 0; i < 4; i++) state[i] += added[i];
}

}

Text MyUtils::Md5Sum(std::string_view strToEncrypt) {
    std::string message(strToEncrypt);
    message += '\x80';
    message.resize((message.size() + 8 + 63) / 64 * 64 - 8);
    const std::uint64_t bits = strToEncrypt.size() * 8;
    message.append(reinterpret_cast<const char*>(&bits), 8);

    State state = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    for (std::size_t at = 0; at < message.size(); at += 64) AddBlock(state, message.data() + at);

    std::string digits;
    for (const std::uint32_t word : state)
        for (int shift = 0; shift < 32; shift += 8) {
            const std::uint32_t byte = word >> shift & 255;
            digits += "0123456789abcdef"[byte / 16];
            digits += "0123456789abcdef"[byte % 16];
        }
    return digits;
}
