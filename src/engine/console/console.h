#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/console/log.h"
#include "engine/events/event.h"

namespace engine {

// A word of a command line. One that does not read as what is asked for is reported, and counts as 0 or false.
class ConsoleArgument {
public:
    explicit ConsoleArgument(std::string text) : text(std::move(text)) {}

    const std::string& Text() const { return text; }
    std::int32_t Int() const;
    float Float() const;
    bool Bool() const; // "true" or "false"

private:
    std::string text;
};
using ConsoleArguments = std::vector<ConsoleArgument>;

enum class ConsoleWindow { CLOSED, SMALL, FULL };

// The developer console. Components add their commands while they live:
//     Console::Add("repair", {this, &Boat::Repair}, 0, 0, "Repairs all damage to the boat.");
class Console {
public:
    static constexpr int anyCount = -1;

    // Names are alike in any case. One that is taken is refused, and the first command stays.
    static void Add(std::string_view name, Callback<const ConsoleArguments&> run, int leastArguments, int mostArguments,
                    std::string help);
    static void Remove(std::string_view name);

    // Runs the command at once and returns all that it said, also in the log.
    static std::string Run(std::string_view line);
    static void Print(std::string text);

    static ConsoleWindow Window();
    static void SetWindow(ConsoleWindow size);
    static inline Event<ConsoleWindow> windowChanged;

    // What was printed and logged, the oldest first.
    static const std::vector<LogLine>& Lines();
    // The names that begin so, in order.
    static std::vector<std::string> Completions(std::string_view beginning);

    static void Start();
    // Lines that come in on the program's standard input are run, and what they say goes to its standard output.
    static void RunStandardInput();
};

} // namespace engine
