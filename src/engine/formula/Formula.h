#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// An arithmetic text over named parameters, compiled once. Compiling throws FormulaError with what is wrong.
struct FormulaError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Formula {
public:
    static Formula Compile(std::string_view text, const std::vector<std::string>& parameters);
    double operator()(const std::vector<double>& arguments) const;

private:
    struct Program;
    std::shared_ptr<const Program> m_Program;
};
