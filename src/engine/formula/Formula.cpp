/*
 * Compiles arithmetic text into steps in postfix order and runs them on a stack of numbers. Parser
 * descends from Sum through Product and Signed to Value, one method for each rank of operators,
 * and appends an operator's step after those of its operands. The call operator walks the steps
 * once: 7-2*3 becomes 7, 2, 3, Multiply, Subtract and gives 1. Names are resolved while parsing,
 * so a run needs only the arguments, in the order of the parameters.
 */
#include "engine/formula/Formula.h"

namespace {

constexpr int kDeepest = 200; // levels of nesting; formulas come from tables that others fill

using Function = double (*)(const double* arguments, std::size_t count);

struct NamedFunction {
    std::string_view name;
    std::size_t fewest, most;
    Function call;
};
template <double (*F)(double)>
double One(const double* x, std::size_t) {
    return F(x[0]);
}
constexpr std::size_t kAny = 1000;
const NamedFunction kFunctions[] = {
    {"sqrt", 1, 1, One<std::sqrt>},
    {"abs", 1, 1, One<std::fabs>},
    {"ln", 1, 1, One<std::log>},
    {"floor", 1, 1, One<std::floor>},
    {"ceiling", 1, 1, One<std::ceil>},
    {"round", 1, 1, One<std::round>},
    {"sin", 1, 1, One<std::sin>},
    {"cos", 1, 1, One<std::cos>},
    {"tan", 1, 1, One<std::tan>},
    {"asin", 1, 1, One<std::asin>},
    {"acos", 1, 1, One<std::acos>},
    {"atan", 1, 1, One<std::atan>},
    {"atan2", 2, 2, [](const double* x, std::size_t) { return std::atan2(x[0], x[1]); }},
    {"min", 1, kAny, [](const double* x, std::size_t count) { return *std::min_element(x, x + count); }},
    {"max", 1, kAny, [](const double* x, std::size_t count) { return *std::max_element(x, x + count); }},
    // From 0 to its argument, or to 1.
    {"rnd", 0, 1, [](const double* x, std::size_t count) { return Random::Value() * (count ? x[0] : 1.0); }},
};
const struct {
    std::string_view name;
    double value;
} kConstants[] = {{"PI", 3.14159265358979323846}, {"e", 2.71828182845904523536}};

template <class T>
const T* FindNamed(const T* begin, const T* end, std::string_view name) {
    const T* found = std::find_if(begin, end, [&](const T& item) { return item.name == name; });
    return found == end ? nullptr : found;
}

// Steps over a stack of numbers.
struct Step {
    enum class Do : std::uint8_t { Push, Parameter, Add, Subtract, Multiply, Divide, Power, Negate, Call } what;
    std::uint32_t count = 0; // of a function's arguments; of a parameter, its place
    double number = 0;
    Function call = nullptr;
};

}

struct Formula::Program {
    std::vector<Step> steps;
};

namespace {

class Parser {
public:
    Parser(std::string_view text, const std::vector<std::string>& parameters)
        : m_Text(text), m_Parameters(parameters) {}

    std::vector<Step> Parse() {
        Sum();
        // Whatever can't continue a sum ends it quietly, such as the second number in "1 2", so
        // the rest is caught here.
        if (Peek()) Fail("unexpected");
        return std::move(m_Steps);
    }

private:
    [[noreturn]] void Fail(const char* what) const {
        const std::string_view rest = m_Text.substr(m_At);
        throw FormulaError("formula \"" + std::string(m_Text) + "\": " + what +
                           (rest.empty() ? " at its end" : " at \"" + std::string(rest) + "\""));
    }
    // A returned zero means the end and nothing else: strchr also finds the terminating zero of
    // its list, so a zero inside the text is skipped like a blank.
    char Peek() {
        while (m_At < m_Text.size() && std::strchr(" \t\r\n", m_Text[m_At])) m_At++;
        return m_At < m_Text.size() ? m_Text[m_At] : '\0';
    }
    bool Take(char c) {
        if (Peek() != c || m_At == m_Text.size()) return false;
        m_At++;
        return true;
    }
    void Emit(Step::Do what) { m_Steps.push_back({what}); }

    void Sum() {
        Product();
        // The loop groups operators of equal rank from the left: 8-3-2 is 3.
        while (true) {
            const bool isPlus = Take('+');
            if (!isPlus && !Take('-')) return;
            Product();
            Emit(isPlus ? Step::Do::Add : Step::Do::Subtract);
        }
    }
    void Product() {
        Signed();
        while (true) {
            const bool isTimes = Take('*');
            if (!isTimes && !Take('/')) return;
            Signed();
            Emit(isTimes ? Step::Do::Multiply : Step::Do::Divide);
        }
    }
    // -2^2 is -4, and 2^-1 is 0.5.
    void Signed() {
        // Parentheses, arguments, minus signs and exponents all pass through here when they nest,
        // so this one counter limits the recursion. A long sum doesn't add to it, as each term
        // gives its level back at the end. A throw needn't do so, since the parser isn't used
        // again.
        if (++m_Depth > kDeepest) Fail("nested too deeply");
        if (Take('-')) {
            Signed();
            Emit(Step::Do::Negate);
        } else {
            Take('+');
            Value();
            if (Take('^')) {
                // The exponent is read by Signed rather than Value, which allows it a sign and
                // groups from the right: 2^3^2 is 2^9, that is 512.
                Signed();
                Emit(Step::Do::Power);
            }
        }
        m_Depth--;
    }
    void Value() {
        const char c = Peek();
        if (Take('(')) {
            Sum();
            Close();
        } else if (IsDigit(c) || c == '.') {
            Number();
        } else if (IsLetter(c)) {
            Name();
        } else {
            Fail("a value is missing");
        }
    }
    void Close() {
        if (!Take(')')) Fail("\")\" is missing");
    }
    void Number() {
        double number = 0;
        // This ignores the locale and takes exponents too: 2e3 is 2000. In "2e" it stops after the
        // 2, and the letter left over is then an error.
        const auto [end, error] = std::from_chars(m_Text.data() + m_At, m_Text.data() + m_Text.size(), number);
        if (error != std::errc()) Fail("no number");
        m_At = static_cast<std::size_t>(end - m_Text.data());
        m_Steps.push_back({.what = Step::Do::Push, .number = number});
    }
    void Name() {
        const std::size_t begin = m_At;
        while (m_At < m_Text.size() && (IsLetter(m_Text[m_At]) || IsDigit(m_Text[m_At]))) m_At++;
        const std::string_view name = m_Text.substr(begin, m_At - begin);
        // A parameter hides a function or constant of the same name, so with a parameter called e
        // the constant can't be reached. A name found nowhere pushes 0 and raises no error.
        const auto parameter = std::find(m_Parameters.begin(), m_Parameters.end(), name);
        if (parameter != m_Parameters.end()) {
            const auto place = static_cast<std::uint32_t>(parameter - m_Parameters.begin());
            m_Steps.push_back({.what = Step::Do::Parameter, .count = place});
        } else if (const auto* function = FindNamed(std::begin(kFunctions), std::end(kFunctions), name)) {
            Call(*function);
        } else {
            const auto* constant = FindNamed(std::begin(kConstants), std::end(kConstants), name);
            m_Steps.push_back({.what = Step::Do::Push, .number = constant ? constant->value : 0});
        }
    }
    void Call(const NamedFunction& function) {
        if (!Take('(')) Fail("\"(\" is missing");
        std::uint32_t count = 0;
        if (Peek() != ')') {
            do {
                // Leaves exactly one number on the stack at run time, so the topmost count numbers
                // are the arguments in their order.
                Sum();
                count++;
            } while (Take(','));
        }
        Close();
        if (count < function.fewest || count > function.most) Fail("wrong number of arguments");
        m_Steps.push_back({.what = Step::Do::Call, .count = count, .call = function.call});
    }
    static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
    static bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }

    std::string_view m_Text;
    const std::vector<std::string>& m_Parameters;
    std::size_t m_At = 0;
    int m_Depth = 0;
    std::vector<Step> m_Steps;
};

double Apply(Step::Do what, double a, double b) {
    switch (what) {
        case Step::Do::Add:
            return a + b;
        case Step::Do::Subtract:
            return a - b;
        case Step::Do::Multiply:
            return a * b;
        case Step::Do::Divide:
            return a / b;
        // Only Power gets here, as the call operator handles the steps without two operands
        // itself.
        default:
            return std::pow(a, b);
    }
}

}

Formula Formula::Compile(std::string_view text, const std::vector<std::string>& parameters) {
    Formula formula;
    // Copies of a formula share this one unchanging program. The steps hold places and numbers,
    // not references, so text and parameters needn't outlive the call.
    formula.m_Program = std::make_shared<Program>(Program{Parser(text, parameters).Parse()});
    return formula;
}

// Needs a formula made by Compile. The parser's grammar ensures that each step finds its operands
// and that one number remains, so the stack isn't checked here. If an argument for a used
// parameter is missing, at() throws std::out_of_range.
double Formula::operator()(const std::vector<double>& arguments) const {
    std::vector<double> stack;
    stack.reserve(16);
    const auto pop = [&] {
        const double top = stack.back();
        stack.pop_back();
        return top;
    };
    for (const Step& step : m_Program->steps) {
        if (step.what == Step::Do::Push) {
            stack.push_back(step.number);
        } else if (step.what == Step::Do::Parameter) {
            stack.push_back(arguments.at(step.count));
        } else if (step.what == Step::Do::Negate) {
            stack.back() = -stack.back();
        } else if (step.what == Step::Do::Call) {
            // The function reads its arguments in place, so the stack may shrink only afterwards.
            // With a count of 0, as in rnd(), nothing is taken away and the result is simply
            // added.
            const double result = step.call(stack.data() + stack.size() - step.count, step.count);
            stack.resize(stack.size() - step.count);
            stack.push_back(result);
        } else {
            // The right operand was pushed last and comes off first; swapped, 7-2 would give -5.
            const double b = pop(), a = pop();
            stack.push_back(Apply(step.what, a, b));
        }
    }
    return stack.back();
}
