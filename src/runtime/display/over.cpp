/*
 * Blends a row of premultiplied pixels onto another, eight at a time: the upper colour plus the
 * lower one times 255 minus the upper alpha, divided by 255. Without AVX2 support in the build,
 * putOver() does nothing.
 */
#include "runtime/display/over.h"

#ifdef __x86_64__

#include <immintrin.h>

namespace rt {

bool fastOver()
{
    static const bool fast = __builtin_cpu_supports("avx2");
    return fast;
}

namespace {

// value / 255, rounded, for eight products of 16 bits each half.
__attribute__((target("avx2"))) __m256i by255(__m256i products)
{
    // This stays within 16 bits: 255 * 255 gives 65153, then 65407, and so 255.
    const __m256i sum = _mm256_add_epi16(products, _mm256_set1_epi16(0x80));
    return _mm256_srli_epi16(_mm256_add_epi16(sum, _mm256_srli_epi16(sum, 8)), 8);
}

__attribute__((target("avx2"))) __m256i over(__m256i from, __m256i to)
{
    const __m256i zero = _mm256_setzero_si256();
    const __m256i alphas =
        _mm256_broadcastsi128_si256(_mm_setr_epi8(3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15));
    // Spreads 255 - alpha to all four channels. With alpha 128 and colour 64 over 200, 200 * 127 /
    // 255 rounds to 100, and the result is 164.
    const __m256i left = _mm256_shuffle_epi8(_mm256_xor_si256(from, _mm256_set1_epi8(-1)), alphas);
    const __m256i low = _mm256_mullo_epi16(_mm256_unpacklo_epi8(to, zero), _mm256_unpacklo_epi8(left, zero));
    const __m256i high = _mm256_mullo_epi16(_mm256_unpackhi_epi8(to, zero), _mm256_unpackhi_epi8(left, zero));
    return _mm256_adds_epu8(from, _mm256_packus_epi16(by255(low), by255(high)));
}

} // namespace

__attribute__((target("avx2"))) void putOver(uint32_t* to, const uint32_t* from, int count)
{
    const __m256i opaque = _mm256_set1_epi32(static_cast<int>(0xFF000000));
    int i = 0;
    for (; i + 8 <= count; i += 8) {
        const __m256i pixels = _mm256_loadu_si256(reinterpret_cast<const __m256i*>(from + i));
        // Tests whole pixels, not just alpha: colour with alpha 0 still adds light.
        if (_mm256_testz_si256(pixels, pixels)) continue;
        auto* place = reinterpret_cast<__m256i*>(to + i);
        const bool covers = _mm256_testc_si256(pixels, opaque);
        _mm256_storeu_si256(place, covers ? pixels : over(pixels, _mm256_loadu_si256(place)));
    }
    // Selects the pixels that remain. With a count of 11, three are left, and nothing beyond the
    // row is read or written.
    const __m256i left = _mm256_cmpgt_epi32(_mm256_set1_epi32(count - i), _mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7));
    const __m256i pixels = _mm256_maskload_epi32(reinterpret_cast<const int*>(from + i), left);
    if (_mm256_testz_si256(pixels, pixels)) return;
    auto* place = reinterpret_cast<int*>(to + i);
    _mm256_maskstore_epi32(place, left, over(pixels, _mm256_maskload_epi32(place, left)));
}

} // namespace rt

#else

namespace rt {

bool fastOver()
{
    return false;
}

void putOver(uint32_t*, const uint32_t*, int) {}

} // namespace rt

#endif
