#pragma once

namespace engine {

// Where in the sources something is called. As std::source_location, which not every editor's compiler knows yet.
struct SourcePlace {
    const char* file;
    const char* function;  // its bare name
    int line;

    static constexpr SourcePlace current(const char* file = __builtin_FILE(),
                                         const char* function = __builtin_FUNCTION(), int line = __builtin_LINE()) {
        return {file, function, line};
    }
};

}  // namespace engine
