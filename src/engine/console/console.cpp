/*
 * Runs text commands from a table and keeps the lines that they and the log produce. Run splits a
 * line into words, and RunCommand looks up the name, checks the number of arguments and calls the
 * owner's callback. Output goes through Say into one shared list, which takes in new log lines
 * first so that both stay in order. Start empties the table and adds the help command, so other
 * commands have to be added after it.
 */
#include "engine/console/console.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
#include <map>
#include <sstream>
#include <stdexcept>

namespace engine {
namespace {

constexpr std::size_t mostShownLines = 2000;
std::vector<LogLine> shownLines;
std::uint64_t logPlace = 0;
ConsoleWindow consoleSize = ConsoleWindow::CLOSED;
Trackable builtIn;

// Thrown for an argument that can't be read. Its own type lets RunCommand tell a typing mistake
// from an error inside a command.
struct Mistyped : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Changes only the letters A to Z; other bytes, such as those of UTF-8 letters, stay as they are.
std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return lower;
}

void TakeLog() {
    for (auto& line : Log::ReadFrom(logPlace)) shownLines.push_back(std::move(line));
    // Drops the oldest lines: with 2005 lines, the first 5 go.
    if (shownLines.size() > mostShownLines) shownLines.erase(shownLines.begin(), shownLines.end() - mostShownLines);
}

void Say(LogLevel level, std::string text) {
    TakeLog();
    shownLines.push_back({level, std::move(text)});
}

void Complain(std::string text) { Say(LogLevel::ERROR, std::move(text)); }

std::string Counted(int count) { return std::to_string(count) + (count == 1 ? " argument" : " arguments"); }

template <class Number>
Number Read(const std::string& text, const char* kind) {
    Number number = 0;
    const char* end = text.data() + text.size();
    // from_chars takes no leading plus, so it is skipped.
    const auto result = std::from_chars(text.data() + text.starts_with('+'), end, number);
    // The whole word has to be used up, so "12x" is refused. from_chars also reads "inf" and "nan"
    // as floats, which the last test turns away.
    if (result.ec == std::errc() && result.ptr == end && std::isfinite(static_cast<double>(number))) return number;
    throw Mistyped(text + " is no " + kind + ".");
}

} // namespace

std::int32_t ConsoleArgument::Int() const { return Read<std::int32_t>(text, "whole number"); }
float ConsoleArgument::Float() const { return Read<float>(text, "number"); }

bool Console::Command::Takes(std::size_t count) const {
    const int number = static_cast<int>(count);
    return number >= leastArguments && (mostArguments == anyCount || number <= mostArguments);
}

std::string Console::Command::ExpectedCount() const {
    if (mostArguments == anyCount) return "at least " + Counted(leastArguments);
    if (leastArguments == mostArguments) return Counted(leastArguments);
    return std::to_string(leastArguments) + " to " + Counted(mostArguments);
}

void Console::Add(Command command) {
    // Find passes over commands whose owner is gone, so their names can be taken again. An owner
    // may also replace its own command.
    const Command* taken = Find(command.name);
    if (taken && taken->run.Owner() != command.run.Owner()) {
        return Print("The command " + command.name + " is already defined.");
    }
    commands.insert_or_assign(Lower(command.name), std::move(command));
}

void Console::RemoveAllOf(const Trackable& owner) {
    std::erase_if(commands, [&](const auto& named) { return named.second.run.Owner() == &owner; });
}

// The command of that name whose owner is still there.
const Console::Command* Console::Find(const std::string& name) {
    const auto found = commands.find(Lower(name));
    return found != commands.end() && found->second.run ? &found->second : nullptr;
}

void Console::RunCommand(const std::string& name, const ConsoleArguments& arguments) {
    const Command* found = Find(name);
    if (!found) return Complain("There is no command " + name + ". Try help.");
    if (!found->Takes(arguments.size())) return Complain(found->name + " takes " + found->ExpectedCount() + ".");
    // Mistyped is a std::exception too, so it has to be caught first. A mistake goes to the
    // console alone; other exceptions go to the log.
    try {
        // Works on a copy, since the command may add or remove commands while it runs and so
        // destroy its own entry.
        const auto run = found->run;
        run(arguments);
    } catch (const Mistyped& mistake) {
        Complain(mistake.what());
    } catch (const std::exception& error) {
        Log::Exception("[Console] " + name + ": " + error.what());
    }
}

void Console::PrintHelp(const ConsoleArguments& arguments) {
    const std::string beginning = arguments.empty() ? "" : arguments[0].Text();
    const auto names = Completions(beginning);
    if (names.empty()) Print("No command begins with " + beginning + ".");
    for (const auto& name : names) {
        const std::string& help = commands.at(Lower(name)).help;
        Print(help.empty() ? name : name + ": " + help);
    }
}

std::string Console::Run(std::string_view line) {
    std::istringstream words{std::string(line)};
    std::string name;
    if (!(words >> name)) return "";
    // Words are split at blanks alone, so an argument can't contain one.
    const std::vector<std::string> texts{std::istream_iterator<std::string>(words), {}};
    TakeLog();
    // Sets the earlier lines aside, with the log read up to here, so that the list then holds only
    // what this command says. They are put back in front afterwards.
    const auto before = std::exchange(shownLines, {});
    RunCommand(name, ConsoleArguments(texts.begin(), texts.end()));
    TakeLog();
    std::string said;
    for (const auto& one : shownLines) said += one.Marked() + "\n";
    shownLines.insert(shownLines.begin(), before.begin(), before.end());
    return said;
}

void Console::Print(std::string text) { Say(LogLevel::INFORMATION, std::move(text)); }

void Console::PrintMissing(const std::string& kind, const ConsoleArgument& name) {
    Print("There is no " + kind + " " + name.Text() + ".");
}

ConsoleWindow Console::Window() { return consoleSize; }

void Console::SetWindow(ConsoleWindow size) {
    if (size == consoleSize) return;
    consoleSize = size;
    windowChanged.Raise(size);
}

const std::vector<LogLine>& Console::Lines() {
    TakeLog();
    return shownLines;
}

void Console::Clear() {
    TakeLog();
    shownLines.clear();
}

std::vector<std::string> Console::Completions(std::string_view beginning) {
    const std::string lower = Lower(beginning);
    std::vector<std::string> names;
    // The map is sorted by lower-case name, so all names with this beginning stand together from
    // the lower bound on. An empty beginning gives every command whose owner is still there.
    for (auto at = commands.lower_bound(lower); at != commands.end() && at->first.starts_with(lower); ++at) {
        if (at->second.run) names.push_back(at->second.name);
    }
    return names;
}

void Console::Start() {
    commands.clear();
    consoleSize = ConsoleWindow::CLOSED;
    Add({"help", {&builtIn, &Console::PrintHelp}, 0, 1, "Lists the commands, or those that begin with a text."});
}

} // namespace engine
