#pragma once

#include <vector>

namespace muvex {

// A growing list of values; whatever takes a vector takes it too.
template <class T>
class ArrayList : public std::vector<T> {
public:
    using std::vector<T>::vector;

    void add(const T& value) { this->push_back(value); }
};

}  // namespace muvex
