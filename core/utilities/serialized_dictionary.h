#pragma once
#include <algorithm>
#include <map>
#include <vector>

#include "engine/scene/fields.h"

namespace Tidewell {

// A map whose keys may be any value. Texts write it as two lists: "keyData" and, in the same order, "valueData".
template <class K, class V>
class SerializedDictionary : public std::map<K, V> {
public:
    void Describe(Engine::Fields& field) {
        std::vector<K> keys;
        std::vector<V> values;
        for (const auto& [key, value] : *this) {
            keys.push_back(key);
            values.push_back(value);
        }
        field("keyData", keys);
        field("valueData", values);
        this->clear();
        for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) (*this)[keys[i]] = values[i];
    }
};

}  // namespace Tidewell
