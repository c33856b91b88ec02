/*
 * Evaluates a formula while reading it from left to right, with no syntax tree in between. There
 * is one method for each level of binding: each reads its operands through the next tighter level,
 * and parentheses lead back to the loosest. They share `_rest`, the part not yet read, which
 * shrinks as tokens are taken. Values travel as nodes, so a lone name can give a whole map or
 * list, and turn into numbers only where an operator needs them.
 */
#include "pipeline/core/formula.h"

#include <cctype>
#include <cmath>
#include <string>

#include <fmt/core.h>

namespace pipeline {
namespace {

double NumberOf(const Node& value) {
    if (value.Text() == "true" || value.Text() == "false") return value.Bool() ? 1 : 0;
    return value.Number();
}

class FormulaReader {
public:
    FormulaReader(std::string_view formula, const Node& origin, const NameLookup& lookup)
        : _formula(formula), _rest(formula), _origin(origin), _lookup(lookup) {}

    Node ReadWhole() {
        Node value = ReadComparison();
        SkipBlanks();
        // A second comparison, as in `a <= b <= c`, ends up here, because `ReadComparison` takes
        // just one.
        if (!_rest.empty()) Fail(fmt::format("unexpected '{}'", _rest));
        return value;
    }

private:
    Node ReadComparison() {
        Node left = ReadSum();
        // Equality compares texts, not numbers: `1.0 == 1` is false, while `1.0 + 0 == 1` is true,
        // since sums are written out afresh.
        if (Take("==")) return FromTruth(left.Text() == ReadSum().Text());
        if (Take("<=")) return FromTruth(NumberOf(left) <= NumberOf(ReadSum()));
        return left;
    }

    Node ReadSum() {
        for (Node sum = ReadProduct();;) {
            if (Take("+")) {
                sum = FromNumber(NumberOf(sum) + NumberOf(ReadProduct()));
            } else if (Take("-")) {
                // The running result is the left operand, so `10 - 4 - 3` is 6 - 3 = 3.
                sum = FromNumber(NumberOf(sum) - NumberOf(ReadProduct()));
            } else {
                return sum;
            }
        }
    }

    Node ReadProduct() {
        for (Node product = ReadPower();;) {
            if (Take("*")) {
                product = FromNumber(NumberOf(product) * NumberOf(ReadPower()));
            } else if (Take("/")) {
                product = FromNumber(NumberOf(product) / NumberOf(ReadPower()));
            } else {
                return product;
            }
        }
    }

    Node ReadPower() {
        // The sign is taken before the power, so `-2 ^ 2` is -(2 ^ 2) = -4.
        if (Take("-")) return FromNumber(-NumberOf(ReadPower()));

        Node base = ReadMembers(ReadOperand());
        // The exponent is read by this same method, so `2 ^ 3 ^ 2` is 2 ^ 9 = 512 and `2 ^ -1` is
        // 0.5. Without `^` the base passes through with its shape intact.
        return Take("^") ? FromNumber(std::pow(NumberOf(base), NumberOf(ReadPower()))) : base;
    }

    Node ReadMembers(Node value) {
        while (Take(".")) {
            const std::string_view name = ReadName();
            const Node* const member = value.Find(name);
            if (!Take("?") && !member) Fail(fmt::format("there is no member '{}'", name));
            // `member` points into `value`, so it is copied before `value` is overwritten.
            value = member ? Node(*member) : Node();
        }
        return value;
    }

    Node ReadOperand() {
        if (Take("(")) return ReadUpToParenthesis();
        if (Take("'")) {
            const std::string_view text = TakeWhile([](char letter) { return letter != '\''; });
            Expect("'");
            return FromText(text);
        }
        if (!_rest.empty() && IsDigit(_rest.front())) {
            // The digits stay as written, and a dot among them belongs to the number, not to a
            // member.
            return FromText(TakeWhile([](char letter) { return IsDigit(letter) || letter == '.'; }));
        }

        const std::string_view name = ReadName();
        if (!Take("(")) return _lookup(name, nullptr);
        const Node argument = ReadUpToParenthesis();
        return _lookup(name, &argument);
    }

    Node ReadUpToParenthesis() {
        Node value = ReadComparison();
        Expect(")");
        return value;
    }

    std::string_view ReadName() {
        // `std::isalnum` is undefined for negative values, hence the unsigned letter.
        const auto name = TakeWhile([](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
        if (name.empty()) Fail("a name or a number is missing");
        return name;
    }

    static bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

    template <class Test>
    std::string_view TakeWhile(Test belongs) {
        std::size_t length = 0;
        while (length < _rest.size() && belongs(_rest[length])) ++length;
        const std::string_view taken = _rest.substr(0, length);
        _rest.remove_prefix(length);
        return taken;
    }

    void SkipBlanks() {
        TakeWhile([](char letter) { return letter == ' '; });
    }

    bool Take(std::string_view token) {
        // Blanks go even when the token is not there, so after a failed `Take` the next token is
        // in front. `ReadOperand` relies on this before it looks for a digit or a name.
        SkipBlanks();
        if (!_rest.starts_with(token)) return false;
        _rest.remove_prefix(token.size());
        return true;
    }

    void Expect(std::string_view token) {
        if (!Take(token)) Fail(fmt::format("{} is missing", token));
    }

    Node FromText(std::string_view text) const { return Node::Scalar(std::string(text), _origin.Where()); }

    Node FromTruth(bool truth) const { return FromText(truth ? "true" : "false"); }

    /// Twelve digits hold any id, and hide the noise of sums such as 0.1 + 0.2.
    Node FromNumber(double number) const {
        if (!std::isfinite(number)) Fail("the result is no number");
        // Adding 0.0 turns -0 into 0; otherwise its text would be "-0", and `==` would tell it
        // from "0".
        return FromText(fmt::format("{:.12g}", number + 0.0));
    }

    [[noreturn]] void Fail(std::string_view message) const {
        _origin.Fail(fmt::format("{} in the formula '{}'", message, _formula));
    }

    std::string_view _formula;
    std::string_view _rest;
    // Both references are borrowed, so a reader must not outlive the call that made it.
    const Node& _origin;
    const NameLookup& _lookup;
};

}  // namespace

Node EvaluateFormula(std::string_view formula, const Node& origin, const NameLookup& lookup) {
    return FormulaReader(formula, origin, lookup).ReadWhole();
}

}  // namespace pipeline
