#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/console/log.h"
#include "engine/events/event.h"

namespace engine {

// A word of a command line. One that does not read as what the command asks for is reported, and ends the command.
class ConsoleArgument {
public:
    explicit ConsoleArgument(std::string text) : text(std::move(text)) {}

    const std::string& Text() const { return text; }
    std::int32_t Int() const;
    float Float() const;

private:
    std::string text;
};
using ConsoleArguments = std::vector<ConsoleArgument>;

// 0 for one that was left out.
inline float NumberAt(const ConsoleArguments& arguments, std::size_t index) {
    return index < arguments.size() ? arguments[index].Float() : 0;
}

enum class ConsoleWindow { CLOSED, SMALL, FULL };

// A method of the owner, which may do without the arguments, or a function.
template <class Owner>
struct ConsoleCommand {
    using Run = Callback<const ConsoleArguments&>;
    struct Function {
        template <class Called>
        Function(Called called) : callFor([called](Owner* owner) { return Run(owner, called); }) {}
        std::function<Run(Owner*)> callFor;
    };

    std::string name; // alike in any case
    Function function;
    int leastArguments;
    int mostArguments; // or Console::anyCount
    std::string help;
};

// The developer console. Components add their commands when they are created; each ends with its owner:
//     Console::Add(this, {{"repair", &Boat::Repair, 0, 0, "Repairs all damage to the boat."},
//                         {"sail", &Boat::Sail, 1, 2, "Sails to x and z."}});
class Console {
public:
    static constexpr int anyCount = -1;

    // A name that another owner has taken is refused.
    template <class Owner>
    static void Add(Owner* owner, std::type_identity_t<std::vector<ConsoleCommand<Owner>>> commands) {
        for (auto& one : commands) {
            Add({std::move(one.name), one.function.callFor(owner), one.leastArguments, one.mostArguments,
                 std::move(one.help)});
        }
    }
    // For owners that live on without what their commands are about.
    static void RemoveAllOf(const Trackable& owner);

    // Runs the command at once and returns all that it said, also in the log.
    static std::string Run(std::string_view line);
    static void Print(std::string text);
    // For a command that was given the name of something unknown.
    static void PrintMissing(const std::string& kind, const ConsoleArgument& name);

    static ConsoleWindow Window();
    static void SetWindow(ConsoleWindow size);
    static inline Event<ConsoleWindow> windowChanged;

    // What was printed and logged, the oldest first.
    static const std::vector<LogLine>& Lines();
    static void Clear();
    // The names that begin so, in order.
    static std::vector<std::string> Completions(std::string_view beginning);

    static void Start();
    // Lines that come in on the program's standard input are run, and what they say goes to its standard output.
    static void RunStandardInput();

private:
    struct Command {
        std::string name;
        Callback<const ConsoleArguments&> run;
        int leastArguments;
        int mostArguments;
        std::string help;

        bool Takes(std::size_t count) const;
        std::string ExpectedCount() const;
    };
    static inline std::map<std::string, Command> commands; // by name in lower case

    static void Add(Command command);
    static const Command* Find(const std::string& name);
    static void RunCommand(const std::string& name, const ConsoleArguments& arguments);
    static void PrintHelp(const ConsoleArguments& arguments);
};

} // namespace engine
