// The transformer of the companion's models, for learning. encoder.py builds it and calls it: read() tells what texts mean, teach() takes how
// the loss grows with that (its slope), and learn() takes a step against it. Texts can share what stands before them, which is then read only once.
//
// Products are made of pairs of half-exact numbers (the upper halves of floats), in tiles that stay in the registers.
#include <immintrin.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <random>
#include <vector>

namespace {

constexpr int Width = 384, Heads = 12, Head = Width / Heads, Layers = 6, Wide = 4 * Width;
constexpr int Panel = 64;  // columns that a tile has abreast
constexpr int Strip = 32;  // the same for the small products of the heads
const float Sharpness = 1 / std::sqrt(float(Head));

using Half = uint16_t;
using Pair = uint32_t;

/// Grows as needed, and then forgets. It begins where long vectors like to.
template <typename T>
class Buffer {
public:
    T* of(size_t count) {
        if (count > size_) {
            std::free(data_);
            size_ = count + count / 4 + 64;
            data_ = static_cast<T*>(std::aligned_alloc(64, (size_ * sizeof(T) + 63) / 64 * 64));
        }
        return data_;
    }
    T* zero(size_t count) { return static_cast<T*>(std::memset(of(count), 0, count * sizeof(T))); }
    operator T*() const { return data_; }

private:
    T* data_ = nullptr;
    size_t size_ = 0;
};

template <int Most, typename Tile>
void inTiles(int at, int rows, Tile tile) {
    for (; at + Most <= rows; at += Most) {
        tile(std::integral_constant<int, Most>(), at);
    }
    if constexpr (Most > 1) {
        if (at < rows) {
            inTiles<Most - 1>(at, rows, tile);
        }
    }
}

void halve(const float* from, size_t count, Half* to) {
    for (size_t i = 0; i < count; i += 16) {
        _mm256_store_si256(reinterpret_cast<__m256i*>(to + i), reinterpret_cast<__m256i>(_mm512_cvtneps_pbh(_mm512_load_ps(from + i))));
    }
}

/// Lays two rows each side by side, in panels of columns.
void pair(const Half* from, int rows, int columns, Pair* to) {
    const auto widened = [](const Half* at) { return _mm512_cvtepu16_epi32(_mm256_load_si256(reinterpret_cast<const __m256i*>(at))); };
    const int pairs = (rows + 1) / 2;
    for (int row = 0; row < rows; row += 2) {
        for (int column = 0; column < columns; column += 16) {
            const Half* at = from + size_t(row) * columns + column;
            auto both = widened(at);
            if (row + 1 < rows) {
                both = _mm512_or_si512(both, _mm512_slli_epi32(widened(at + columns), 16));
            }
            _mm512_store_si512(to + (size_t(column / Panel) * pairs + row / 2) * Panel + column % Panel, both);
        }
    }
}

/// c = start + a b, where the pairs of a lie as told and b lies in panels.
void multiply(const Pair* a, size_t nextRow, size_t nextPair, int rows, const Pair* b, int pairs, int columns, const float* start, size_t nextStart, float* c, size_t nextC) {
    for (int column = 0; column < columns; column += Panel, b += size_t(pairs) * Panel) {
        inTiles<6>(0, rows, [&](auto count, int at) {
            constexpr int Rows = decltype(count)::value;
            __m512 sums[Rows][4];
            for (int row = 0; row < Rows; row++) {
                for (int part = 0; part < 4; part++) {
                    sums[row][part] = _mm512_loadu_ps(start + (at + row) * nextStart + column + part * 16);
                }
            }
            const Pair* left = a + at * nextRow;
            const Pair* right = b;
            for (int i = 0; i < pairs; i++, left += nextPair, right += Panel) {
                __m512bh rights[4];
                for (int part = 0; part < 4; part++) {
                    rights[part] = reinterpret_cast<__m512bh>(_mm512_load_si512(right + part * 16));
                }
                for (int row = 0; row < Rows; row++) {
                    const auto one = reinterpret_cast<__m512bh>(_mm512_set1_epi32(int(left[row * nextRow])));
                    for (int part = 0; part < 4; part++) {
                        sums[row][part] = _mm512_dpbf16_ps(sums[row][part], one, rights[part]);
                    }
                }
            }
            for (int row = 0; row < Rows; row++) {
                for (int part = 0; part < 4; part++) {
                    _mm512_storeu_ps(c + (at + row) * nextC + column + part * 16, sums[row][part]);
                }
            }
        });
    }
}

/// The same for a head, in whole floats: one strip of columns.
void combine(const float* a, size_t nextRow, size_t nextColumn, int rows, const float* b, size_t nextB, int inner, float* c, size_t nextC, bool add) {
    inTiles<8>(0, rows, [&](auto count, int at) {
        constexpr int Rows = decltype(count)::value;
        __m512 sums[Rows][2];
        for (int row = 0; row < Rows; row++) {
            for (int part = 0; part < 2; part++) {
                sums[row][part] = add ? _mm512_loadu_ps(c + (at + row) * nextC + part * 16) : _mm512_setzero_ps();
            }
        }
        const float* left = a + at * nextRow;
        const float* right = b;
        for (int i = 0; i < inner; i++, left += nextColumn, right += nextB) {
            const auto first = _mm512_loadu_ps(right), second = _mm512_loadu_ps(right + 16);
            for (int row = 0; row < Rows; row++) {
                const auto one = _mm512_set1_ps(left[row * nextRow]);
                sums[row][0] = _mm512_fmadd_ps(one, first, sums[row][0]);
                sums[row][1] = _mm512_fmadd_ps(one, second, sums[row][1]);
            }
        }
        for (int row = 0; row < Rows; row++) {
            for (int part = 0; part < 2; part++) {
                _mm512_storeu_ps(c + (at + row) * nextC + part * 16, sums[row][part]);
            }
        }
    });
}

/// Its pieces stand together among all that a worker reads.
struct Text {
    int first, length;
    int before;     // the text that it goes on with, or -1
    int from;       // which of all texts it is
    size_t shares;  // where its heads note how much they look where

    int padded() const { return (length + Strip - 1) / Strip * Strip; }
};

struct Norm {
    size_t at;

    void forth(const float* known, float* states, int count, float* plain, float* spread) const {
        const float *scales = known + at, *starts = scales + Width;
        for (int row = 0; row < count; row++, states += Width, plain += Width) {
            float sum = 0, squares = 0;
            for (int i = 0; i < Width; i++) {
                sum += states[i];
            }
            const float mean = sum / Width;
            for (int i = 0; i < Width; i++) {
                squares += (states[i] - mean) * (states[i] - mean);
            }
            const float times = spread[row] = 1 / std::sqrt(squares / Width + 1e-12f);
            for (int i = 0; i < Width; i++) {
                plain[i] = (states[i] - mean) * times;
                states[i] = plain[i] * scales[i] + starts[i];
            }
        }
    }

    void back(const float* known, float* slope, int count, const float* plain, const float* spread, float* change) const {
        const float* scales = known + at;
        float *ofScales = change + at, *ofStarts = ofScales + Width;
        for (int row = 0; row < count; row++, slope += Width, plain += Width) {
            float sum = 0, along = 0;
            for (int i = 0; i < Width; i++) {
                ofScales[i] += slope[i] * plain[i];
                ofStarts[i] += slope[i];
                slope[i] *= scales[i];
                sum += slope[i];
                along += slope[i] * plain[i];
            }
            sum /= Width;
            along /= Width;
            for (int i = 0; i < Width; i++) {
                slope[i] = (slope[i] - sum - plain[i] * along) * spread[row];
            }
        }
    }
};

struct Linear {
    size_t at;
    int inputs, outputs;
    Buffer<Pair> forwards, backwards;  // the weights as both directions need them

    const float* starts(const float* known) const { return known + at + size_t(inputs) * outputs; }

    void pack(const float* known, Half* halves) {
        const size_t count = size_t(inputs) * outputs;
        forwards.of(count / 2);
        backwards.of(count / 2);
        halve(known + at, count, halves);
        pair(halves, outputs, inputs, backwards);
        const auto* pairs = reinterpret_cast<const Pair*>(halves);
        const int half = inputs / 2;
        for (int row = 0; row < outputs; row++) {
            Pair* to = forwards + size_t(row / Panel) * half * Panel + row % Panel;
            for (int i = 0; i < half; i++) {
                to[size_t(i) * Panel] = pairs[size_t(row) * half + i];
            }
        }
    }

    void forth(const float* known, const Half* from, int count, float* to) const {
        multiply(reinterpret_cast<const Pair*>(from), inputs / 2, 1, count, forwards, inputs / 2, outputs, starts(known), 0, to, outputs);
    }

    /// Gives the slope of the inputs, added to what others say of it, and notes that of the weights.
    void back(const Pair* inputsInPairs, const float* slope, int count, float* ofInputs, bool add, float* change, Buffer<Half>& halves, Buffer<Pair>& paired) const {
        static const float nothing[Wide] = {};
        const int pairs = (count + 1) / 2;
        halve(slope, size_t(count) * outputs, halves.of(size_t(count) * outputs));
        multiply(reinterpret_cast<const Pair*>(static_cast<Half*>(halves)), outputs / 2, 1, count, backwards, outputs / 2, inputs,
            add ? ofInputs : nothing, add ? inputs : 0, ofInputs, inputs);
        pair(halves, count, outputs, paired.of(size_t(pairs) * outputs));
        for (int row = 0; row < outputs; row += Panel) {
            float* to = change + at + size_t(row) * inputs;
            multiply(paired + size_t(row) * pairs, 1, Panel, Panel, inputsInPairs, pairs, inputs, to, inputs, to, inputs);
        }
        float* ofStarts = change + at + size_t(inputs) * outputs;
        for (int row = 0; row < count; row++) {
            for (int i = 0; i < outputs; i++) {
                ofStarts[i] += slope[size_t(row) * outputs + i];
            }
        }
    }
};

struct Layer {
    Linear query, key, value, seen;
    Norm seenNorm;
    Linear wide, narrow;
    Norm norm;
};

float soft(float x) { return 1 / (1 + std::exp(std::min(40.f, -1.59576912f * (x + 0.044715f * x * x * x)))); }

/// What a worker remembers of a layer until it learns from it.
struct Memory {
    Buffer<Half> states, seen, thoughts, wide, soft;
    Buffer<float> queries, keys, values, shares, plain, spread, plainSeen, spreadSeen;
    const float *keptOfSeen, *keptOfThoughts;
};

struct Encoder {
    int places, speakers;
    Norm norm;
    std::vector<Layer> layers;
    std::vector<Linear*> linears;
    size_t size = 0;
    std::vector<float> meanings;
    Buffer<float> known, momentum, squares;
    int steps = 0;
    std::vector<struct Worker> workers;
    std::vector<float> kept;  // factors for what the layers find, 0 for what is forgotten; none unless it learns
};

/// Reads its share of the texts, and learns from them.
struct Worker {
    std::vector<Text> texts;
    std::vector<int> pieces, speakers, places;
    Memory memories[Layers];
    Buffer<float> states, other, plain, spread, thoughts, turnedKeys, turnedValues, slope, ofSeen, ofQueries, ofKeys, ofValues, ofShares, ofKept;
    Buffer<Half> halves;
    Buffer<Pair> paired, inputs;
    Buffer<float> change;
    std::vector<size_t> starts;  // where each text begins in what turn() makes
    std::minstd_rand dice;

    int count() const { return int(pieces.size()); }

    /// A head's part of each row, with the pieces of a text abreast.
    void turn(const float* from, int head, Buffer<float>& to) const {
        float* turned = to.zero(starts.back() + size_t(texts.back().padded()) * Head);
        for (const auto& text : texts) {
            const int padded = text.padded();
            for (int piece = 0; piece < text.length; piece++) {
                const float* row = from + size_t(text.first + piece) * Width + head * Head;
                for (int i = 0; i < Head; i++) {
                    turned[i * padded + piece] = row[i];
                }
            }
            turned += size_t(padded) * Head;
        }
    }

    int paddedWhole(const Text& text) const { return text.padded() + (text.before < 0 ? 0 : texts[text.before].padded()); }

    /// Calls for what the text looks at: first what it goes on with, then itself.
    template <typename Each>
    void seenBy(int number, Each each) const {
        int at = 0;
        if (const int before = texts[number].before; before >= 0) {
            each(texts[before], starts[before], at);
            at = texts[before].padded();
        }
        each(texts[number], starts[number], at);
    }

    void look(Memory& memory, float* seen) {
        for (int head = 0; head < Heads; head++) {
            turn(memory.keys, head, turnedKeys);
            for (int number = 0; number < int(texts.size()); number++) {
                const Text& text = texts[number];
                const int whole = paddedWhole(text);
                float* shares = memory.shares + text.shares + size_t(head) * text.length * whole;
                const size_t own = size_t(text.first) * Width + head * Head;
                seenBy(number, [&](const Text& other, size_t turned, int at) {
                    for (int column = 0; column < other.padded(); column += Strip) {
                        combine(memory.queries + own, Width, 1, text.length, turnedKeys + turned + column, other.padded(), Head, shares + at + column, whole, false);
                    }
                });
                for (int row = 0; row < text.length; row++) {
                    float* share = shares + size_t(row) * whole;
                    float most = -1e30f, sum = 0;
                    seenBy(number, [&](const Text& other, size_t, int at) {
                        for (int i = at; i < at + other.length; i++) {
                            most = std::max(most, share[i]);
                        }
                    });
                    for (int i = 0; i < whole; i++) {
                        share[i] = std::exp((share[i] - most) * Sharpness);
                    }
                    seenBy(number, [&](const Text& other, size_t, int at) {
                        for (int i = at; i < at + other.length; i++) {
                            sum += share[i];
                        }
                        std::fill(share + at + other.length, share + at + other.padded(), 0.f);
                    });
                    for (int i = 0; i < whole; i++) {
                        share[i] /= sum;
                    }
                }
                seenBy(number, [&](const Text& other, size_t, int at) {
                    combine(shares + at, whole, 1, text.length, memory.values + size_t(other.first) * Width + head * Head, Width, other.length, seen + own, Width, at > 0);
                });
            }
        }
    }

    void lookBack(Memory& memory, const float* seen) {
        const size_t all = size_t(count()) * Width;
        ofQueries.zero(all);
        ofKeys.zero(all);
        ofValues.zero(all);
        for (int head = 0; head < Heads; head++) {
            turn(memory.values, head, turnedValues);
            for (int number = 0; number < int(texts.size()); number++) {
                const Text& text = texts[number];
                const int whole = paddedWhole(text);
                const float* shares = memory.shares + text.shares + size_t(head) * text.length * whole;
                const size_t own = size_t(text.first) * Width + head * Head;
                float* changes = ofShares.of(size_t(text.length) * whole);
                seenBy(number, [&](const Text& other, size_t turned, int at) {
                    for (int column = 0; column < other.padded(); column += Strip) {
                        combine(seen + own, Width, 1, text.length, turnedValues + turned + column, other.padded(), Head, changes + at + column, whole, false);
                    }
                });
                for (int row = 0; row < text.length; row++) {
                    const float* share = shares + size_t(row) * whole;
                    float *change = changes + size_t(row) * whole, sum = 0;
                    for (int i = 0; i < whole; i++) {
                        sum += share[i] * change[i];
                    }
                    for (int i = 0; i < whole; i++) {
                        change[i] = share[i] * (change[i] - sum) * Sharpness;
                    }
                }
                seenBy(number, [&](const Text& other, size_t, int at) {
                    const size_t theirs = size_t(other.first) * Width + head * Head;
                    combine(shares + at, 1, whole, other.length, seen + own, Width, text.length, ofValues + theirs, Width, true);
                    combine(changes + at, 1, whole, other.length, memory.queries + own, Width, text.length, ofKeys + theirs, Width, true);
                    combine(changes + at, whole, 1, text.length, memory.keys + theirs, Width, other.length, ofQueries + own, Width, at > 0);
                });
            }
        }
    }

    static void add(const float* from, size_t count, float* to) {
        for (size_t i = 0; i < count; i++) {
            to[i] += from[i];
        }
    }

    /// Forgets a part of what a layer has found, and gives the factors.
    const float* forget(const std::vector<float>& kept, float* found, size_t count) {
        if (kept.empty()) {
            return nullptr;
        }
        const float* factors = kept.data() + dice() % (kept.size() - count);
        multiplyEach(found, factors, count, found);
        return factors;
    }

    /// The slope of what was found, by that of what was kept.
    const float* recall(const float* factors, size_t count) {
        if (!factors) {
            return slope;
        }
        multiplyEach(slope, factors, count, ofKept.of(count));
        return ofKept;
    }

    static void multiplyEach(const float* from, const float* factors, size_t count, float* to) {
        for (size_t i = 0; i < count; i++) {
            to[i] = from[i] * factors[i];
        }
    }

    void forth(const Encoder& encoder, float* found) {
        const float* known = encoder.known;
        const int rows = count();
        const size_t all = size_t(rows) * Width;
        states.of(all);
        for (int row = 0; row < rows; row++) {
            const float* meaning = encoder.meanings.data() + size_t(pieces[row]) * Width;
            const float* place = known + size_t(places[row]) * Width;
            const float* speaker = known + size_t(encoder.places + speakers[row]) * Width;
            for (int i = 0; i < Width; i++) {
                states[size_t(row) * Width + i] = meaning[i] + place[i] + speaker[i];
            }
        }
        encoder.norm.forth(known, states, rows, plain.of(all), spread.of(rows));

        size_t shares = 0;
        for (auto& text : texts) {
            text.shares = shares;
            shares += size_t(text.length) * paddedWhole(text) * Heads;
        }
        starts.clear();
        for (int i = 0; i < int(texts.size()); i++) {
            starts.push_back(i ? starts[i - 1] + size_t(texts[i - 1].padded()) * Head : 0);
        }

        for (int number = 0; number < Layers; number++) {
            const Layer& layer = encoder.layers[number];
            Memory& memory = memories[number];
            halve(states, all, memory.states.of(all));
            layer.query.forth(known, memory.states, rows, memory.queries.of(all));
            layer.key.forth(known, memory.states, rows, memory.keys.of(all));
            layer.value.forth(known, memory.states, rows, memory.values.of(all));
            memory.shares.of(shares);
            look(memory, other.of(all));
            halve(other, all, memory.seen.of(all));
            layer.seen.forth(known, memory.seen, rows, other);
            memory.keptOfSeen = forget(encoder.kept, other, all);
            add(other, all, states);
            layer.seenNorm.forth(known, states, rows, memory.plainSeen.of(all), memory.spreadSeen.of(rows));

            halve(states, all, memory.thoughts.of(all));
            layer.wide.forth(known, memory.thoughts, rows, thoughts.of(all * 4));
            halve(thoughts, all * 4, memory.wide.of(all * 4));
            float* wide = thoughts;
            for (size_t i = 0; i < all * 4; i++) {
                wide[i] *= soft(wide[i]);
            }
            halve(thoughts, all * 4, memory.soft.of(all * 4));
            layer.narrow.forth(known, memory.soft, rows, other);
            memory.keptOfThoughts = forget(encoder.kept, other, all);
            add(other, all, states);
            layer.norm.forth(known, states, rows, memory.plain.of(all), memory.spread.of(rows));
        }

        for (const auto& text : texts) {
            float* mean = found + size_t(text.from) * Width;
            std::fill(mean, mean + Width, 0.f);
            int length = 0;
            const Text* before = text.before < 0 ? nullptr : &texts[text.before];
            for (const Text* part : {before, &text}) {
                if (part) {
                    length += part->length;
                    for (int row = part->first; row < part->first + part->length; row++) {
                        add(states + size_t(row) * Width, Width, mean);
                    }
                }
            }
            for (int i = 0; i < Width; i++) {
                mean[i] /= length;
            }
        }
    }

    void back(const Encoder& encoder, const float* slopeOfMeanings) {
        const float* known = encoder.known;
        const int rows = count(), pairs = (rows + 1) / 2;
        const size_t all = size_t(rows) * Width;
        slope.zero(all);
        for (const auto& text : texts) {
            const float* mean = slopeOfMeanings + size_t(text.from) * Width;
            const Text* before = text.before < 0 ? nullptr : &texts[text.before];
            const float share = 1.f / (text.length + (before ? before->length : 0));
            for (const Text* part : {before, &text}) {
                for (int row = part ? part->first : 0; part && row < part->first + part->length; row++) {
                    for (int i = 0; i < Width; i++) {
                        slope[size_t(row) * Width + i] += mean[i] * share;
                    }
                }
            }
        }

        for (int number = Layers - 1; number >= 0; number--) {
            const Layer& layer = encoder.layers[number];
            Memory& memory = memories[number];
            layer.norm.back(known, slope, rows, memory.plain, memory.spread, change);
            pair(memory.soft, rows, Wide, inputs.of(size_t(pairs) * Wide));
            layer.narrow.back(inputs, recall(memory.keptOfThoughts, all), rows, thoughts.of(all * 4), false, change, halves, paired);
            float* wide = thoughts;
            const Half* were = memory.wide;
            for (size_t i = 0; i < all * 4; i++) {
                const uint32_t bits = uint32_t(were[i]) << 16;
                float x;
                std::memcpy(&x, &bits, sizeof x);
                const float s = soft(x);
                wide[i] *= s * (1 + x * (1 - s) * 1.59576912f * (1 + 0.134145f * x * x));
            }
            pair(memory.thoughts, rows, Width, inputs);
            layer.wide.back(inputs, thoughts, rows, slope, true, change, halves, paired);

            layer.seenNorm.back(known, slope, rows, memory.plainSeen, memory.spreadSeen, change);
            pair(memory.seen, rows, Width, inputs);
            layer.seen.back(inputs, recall(memory.keptOfSeen, all), rows, ofSeen.of(all), false, change, halves, paired);
            lookBack(memory, ofSeen);
            pair(memory.states, rows, Width, inputs);
            layer.query.back(inputs, ofQueries, rows, slope, true, change, halves, paired);
            layer.key.back(inputs, ofKeys, rows, slope, true, change, halves, paired);
            layer.value.back(inputs, ofValues, rows, slope, true, change, halves, paired);
        }

        encoder.norm.back(known, slope, rows, plain, spread, change);
        for (int row = 0; row < rows; row++) {
            add(slope + size_t(row) * Width, Width, change + size_t(places[row]) * Width);
            add(slope + size_t(row) * Width, Width, change + size_t(encoder.places + speakers[row]) * Width);
        }
    }
};

}  // namespace

extern "C" {

/// What it knows lies in the order of the models' files: places, speakers, norm and layers, each with its weights and then what is added.
Encoder* encoder_new(int places, int speakers, int pieces, const float* meanings, int workers) {
    auto* encoder = new Encoder{places, speakers};
    size_t at = size_t(places + speakers) * Width;
    const auto norm = [&] { at += 2 * Width; return Norm{at - 2 * Width}; };
    const auto linear = [&](int inputs, int outputs) {
        Linear made{at, inputs, outputs};
        at += size_t(inputs + 1) * outputs;
        return made;
    };
    encoder->norm = norm();
    for (int i = 0; i < Layers; i++) {
        Layer layer;
        layer.query = linear(Width, Width);
        layer.key = linear(Width, Width);
        layer.value = linear(Width, Width);
        layer.seen = linear(Width, Width);
        layer.seenNorm = norm();
        layer.wide = linear(Width, Wide);
        layer.narrow = linear(Wide, Width);
        layer.norm = norm();
        encoder->layers.push_back(layer);
    }
    for (auto& layer : encoder->layers) {
        for (auto* each : {&layer.query, &layer.key, &layer.value, &layer.seen, &layer.wide, &layer.narrow}) {
            encoder->linears.push_back(each);
        }
    }
    encoder->size = at;
    encoder->meanings.assign(meanings, meanings + size_t(pieces) * Width);
    encoder->known.zero(at);
    encoder->momentum.zero(at);
    encoder->squares.zero(at);
    encoder->workers.resize(workers);
    return encoder;
}

size_t encoder_size(const Encoder* encoder) { return encoder->size; }

void encoder_get(const Encoder* encoder, float* known) { std::memcpy(known, encoder->known, encoder->size * sizeof(float)); }

void encoder_pack(Encoder* encoder) {
#pragma omp parallel num_threads(int(encoder->workers.size()))
    {
        Buffer<Half> halves;
        halves.of(size_t(Wide) * Width);
#pragma omp for schedule(dynamic)
        for (size_t i = 0; i < encoder->linears.size(); i++) {
            encoder->linears[i]->pack(encoder->known, halves);
        }
        std::free(halves);
    }
}

void encoder_set(Encoder* encoder, const float* known) {
    std::memcpy(encoder->known, known, encoder->size * sizeof(float));
    encoder_pack(encoder);
}

/// From now on it forgets so large a part of what each layer finds, and learns not to rely on any of it.
void encoder_forget(Encoder* encoder, float part) {
    std::minstd_rand dice;
    encoder->kept.resize(part > 0 ? size_t(1) << 23 : 0);
    for (float& factor : encoder->kept) {
        factor = dice() < part * dice.max() ? 0 : 1 / (1 - part);
    }
}

/// Text i has the pieces from starts[i] to starts[i + 1] and goes on with text before[i], unless that's -1. What stands before others stands before itself in the list.
void encoder_read(Encoder* encoder, int texts, const int* starts, const int* before, const int* pieces, const int* speakers, float* found) {
    std::vector<int> sizes(texts), first;
    for (int i = 0; i < texts; i++) {
        (before[i] < 0 ? sizes[i] : sizes[before[i]]) += starts[i + 1] - starts[i];
        if (before[i] < 0) {
            first.push_back(i);
        }
    }
    std::stable_sort(first.begin(), first.end(), [&](int a, int b) { return sizes[a] > sizes[b]; });
    std::vector<int> loads(encoder->workers.size()), whose(texts);
    for (int i : first) {
        const auto least = std::min_element(loads.begin(), loads.end());
        *least += sizes[i];
        whose[i] = int(least - loads.begin());
    }
    const int workers = int(encoder->workers.size());
#pragma omp parallel for schedule(static, 1) num_threads(workers)
    for (int number = 0; number < workers; number++) {
        Worker& worker = encoder->workers[number];
        worker.texts.clear();
        worker.pieces.clear();
        worker.speakers.clear();
        worker.places.clear();
        std::vector<int> at(texts);
        for (int i = 0; i < texts; i++) {
            const int base = before[i];
            if (whose[base < 0 ? i : base] != number) {
                continue;
            }
            at[i] = int(worker.texts.size());
            const int length = starts[i + 1] - starts[i];
            worker.texts.push_back({worker.count(), length, base < 0 ? -1 : at[base], i, 0});
            for (int piece = 0; piece < length; piece++) {
                worker.pieces.push_back(pieces[starts[i] + piece]);
                worker.speakers.push_back(speakers[starts[i] + piece]);
                worker.places.push_back(piece + (base < 0 ? 0 : starts[base + 1] - starts[base]));
            }
        }
        if (worker.count()) {
            worker.forth(*encoder, found);
        }
    }
}

/// How the loss grows with what read() has found.
void encoder_teach(Encoder* encoder, const float* slope) {
    const int workers = int(encoder->workers.size());
#pragma omp parallel for schedule(static, 1) num_threads(workers)
    for (int number = 0; number < workers; number++) {
        Worker& worker = encoder->workers[number];
        if (!static_cast<float*>(worker.change)) {
            worker.change.zero(encoder->size);
        }
        if (worker.count()) {
            worker.back(*encoder, slope);
        }
    }
}

/// Takes a step against what the workers have noted, at most as long as `most`. Speakers have a rate of their own.
void encoder_learn(Encoder* encoder, float rate, float speakersRate, float decay, float most) {
    encoder->steps++;
    const float fast = 1 - std::pow(0.9f, encoder->steps), slow = 1 - std::pow(0.98f, encoder->steps);
    const size_t size = encoder->size, part = 4096;
    const size_t firstSpeaker = size_t(encoder->places) * Width, afterSpeakers = firstSpeaker + size_t(encoder->speakers) * Width;
    double norm = 0;
    float *sum = encoder->workers[0].change, *known = encoder->known, *momentum = encoder->momentum, *squares = encoder->squares;
    const int workers = int(encoder->workers.size());
#pragma omp parallel num_threads(workers)
    {
#pragma omp for reduction(+ : norm)
        for (size_t from = 0; from < size; from += part) {
            const size_t to = std::min(size, from + part);
            for (int worker = 1; worker < workers; worker++) {
                float* change = encoder->workers[worker].change;
                for (size_t i = from; i < to; i++) {
                    sum[i] += change[i];
                    change[i] = 0;
                }
            }
            float squares = 0;
            for (size_t i = from; i < to; i++) {
                squares += sum[i] * sum[i];
            }
            norm += squares;
        }
        const float times = std::min(1., most / (std::sqrt(norm) + 1e-6));
#pragma omp for
        for (size_t from = 0; from < size; from += part) {
            for (size_t i = from; i < std::min(size, from + part); i++) {
                const float change = sum[i] * times, haste = i >= firstSpeaker && i < afterSpeakers ? speakersRate : rate;
                sum[i] = 0;
                momentum[i] = 0.9f * momentum[i] + 0.1f * change;
                squares[i] = 0.98f * squares[i] + 0.02f * change * change;
                known[i] -= haste * (decay * known[i] + momentum[i] / fast / (std::sqrt(squares[i] / slow) + 1e-8f));
            }
        }
    }
    encoder_pack(encoder);
}

}
