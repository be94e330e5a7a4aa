/*
 * Parses the short texts of a tree's file into expressions by recursive descent. ReadExpression
 * and ReadStatement split a text into tokens and call Or, from which each level calls the next
 * tighter one down to Operand; brackets lead back to Or. The tokens and the place among them
 * belong to the text being read, so one text is finished before the next begins. Names are looked
 * up at once, so the variables have to be declared by then. A mistake is thrown as a SyntaxError,
 * which the two Read functions catch, report and turn into false.
 */
#include "engine/trees/TreeSyntax.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/trees/Actions.h"

#include <cctype>
#include <cstdlib>
#include <unordered_set>

namespace {

struct SyntaxError {
    std::string message;
};

// Leaves any depth of the recursion at once. Call it only below ReadExpression or ReadStatement,
// which catch the error.
[[noreturn]] void Fail(std::string message) { throw SyntaxError{std::move(message)}; }

// Whether any component has such a field or operation; so most slips of the pen show when the file is
// read, not when the step's turn comes.
bool IsRegistered(const std::string& name) {
    // Gathered at the first call. It shows only that some component type has the name; whether the
    // tree's own object has it is found out in TreeRun::Bind.
    static const std::unordered_set<std::string> names = [] {
        std::unordered_set<std::string> all;
        for (const Type* type : Type::DerivedFrom(Type::Of<Component>())) {
            for (const FieldInfo* field : type->Fields()) all.insert(field->name);
            for (const OperationInfo* operation : type->Operations()) all.insert(operation->name);
        }
        return all;
    }();
    return names.contains(name);
}

// Bytes above 127 count as letters, so a name in UTF-8 stays whole.
bool IsNamePart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || (c & 0x80); }

}   // namespace

// --- Tokens

void TreeSyntax::Split(const Value& value) {
    const std::string& text = value.AsText();
    line = value.line;
    tokens.clear();
    at = 0;
    for (size_t i = 0; i < text.size();) {
        char c = text[i];
        size_t end = i + 1;
        if (c == ' ') {
            i = end;
            continue;
        }
        // Has to precede the test for names, which digits would pass as well. Letters are taken
        // in, so 6abc is one token and Operand can report it whole.
        if (std::isdigit(static_cast<unsigned char>(c))) {
            while (end < text.size() && (IsNamePart(text[end]) || text[end] == '.')) ++end;
            tokens.push_back({Token::Kind::Number, text.substr(i, end - i)});
        } else if (IsNamePart(c)) {
            while (end < text.size() && IsNamePart(text[end])) ++end;
            tokens.push_back({Token::Kind::Name, text.substr(i, end - i)});
        } else if (c == '\'') {
            end = text.find('\'', i + 1);
            if (end == std::string::npos) Fail("a text without its closing '");
            tokens.push_back({Token::Kind::Text, text.substr(i + 1, end - i - 1)});
            ++end;
        } else {
            // Only these four join with a following "=": "a<=6" gives a, <= and 6. A lone "="
            // stays a sign of its own, for ReadStatement.
            if (std::string_view("<>=!").find(c) != std::string_view::npos && end < text.size() &&
                text[end] == '=') {
                ++end;
            }
            tokens.push_back({Token::Kind::Sign, text.substr(i, end - i)});
        }
        i = end;
    }
    // A closing token, so that the rules can look at tokens[at] after the last word.
    tokens.emplace_back();
}

bool TreeSyntax::Is(std::string_view text) const {
    // A quoted 'or' is a text, not the operator.
    return tokens[at].kind != Token::Kind::Text && tokens[at].text == text;
}

bool TreeSyntax::Take(std::string_view text) {
    if (!Is(text)) return false;
    ++at;
    return true;
}

void TreeSyntax::Expect(std::string_view text) {
    if (Take(text)) return;
    const std::string& found = tokens[at].text;
    Fail(Log::Join("expected ", text.empty() ? "the end" : text,
                   found.empty() ? "" : " before '" + found + "'"));
}

// --- Expressions, the loosest binding first

TreeExpression TreeSyntax::Or() {
    TreeExpression left = And();
    while (Take("or")) left = TreeExpression(Kind::Or, {left, And()});
    return left;
}

TreeExpression TreeSyntax::And() {
    TreeExpression left = Not();
    while (Take("and")) left = TreeExpression(Kind::And, {left, Not()});
    return left;
}

TreeExpression TreeSyntax::Not() {
    // Binds more loosely than a comparison: "not a < 3" is not (a < 3).
    if (Take("not")) return TreeExpression(Kind::Not, {Not()});
    return Comparison();
}

TreeExpression TreeSyntax::Comparison() {
    static constexpr std::pair<const char*, Kind> signs[] = {
        {"<", Kind::Less},     {"<=", Kind::AtMost}, {">", Kind::Greater},
        {">=", Kind::AtLeast}, {"==", Kind::Equal},  {"!=", Kind::Unequal},
    };
    TreeExpression left = Sum();
    for (auto& [sign, kind] : signs) {
        // Takes one comparison at most: in "1 < x < 5" the second sign is left over and the
        // caller's Expect reports it.
        if (Take(sign)) return TreeExpression(kind, {left, Sum()});
    }
    return left;
}

TreeExpression TreeSyntax::Sum() {
    TreeExpression left = Operand();
    // Works from the left: 9 - 4 - 2 is (9 - 4) - 2 = 3.
    while (Is("+") || Is("-")) {
        Kind kind = Take("+") ? Kind::Plus : (Take("-"), Kind::Minus);
        left = TreeExpression(kind, {left, Operand()});
    }
    return left;
}

TreeExpression TreeSyntax::Operand() {
    if (Take("(")) {
        TreeExpression inner = Or();
        Expect(")");
        return inner;
    }
    // A leading minus takes just the next operand: "-a + b" is (0 - a) + b.
    if (Take("-")) return TreeExpression(Kind::Minus, {TreeExpression(Value(0)), Operand()});
    Token token = tokens[at];
    if (token.kind == Token::Kind::Sign || token.kind == Token::Kind::End) {
        Fail("a name or number is missing");
    }
    ++at;
    if (token.kind == Token::Kind::Text) return Value(token.text);
    if (token.kind == Token::Kind::Name) return Named(token.text);
    char* end = nullptr;
    double number = std::strtod(token.text.c_str(), &end);
    if (*end) Fail("'" + token.text + "' is not a number");
    // Whole numbers become integers, so 6 and 6.0 give the same value, while 6.5 stays a fraction.
    return number == static_cast<int>(number) ? Value(static_cast<int>(number)) : Value(number);
}

bool TreeSyntax::FindVariable(const std::string& name, TreeExpression& out) const {
    size_t own = plan.variables.Find(name);
    size_t global = GlobalTreeVariables().Find(name);
    if (own != TreeVariables::None) {
        out = TreeExpression(Kind::Variable, own);
    } else if (global != TreeVariables::None) {
        out = TreeExpression(Kind::Global, global);
    }
    return own != TreeVariables::None || global != TreeVariables::None;
}

TreeExpression TreeSyntax::Named(const std::string& name) {
    if (name == "true" || name == "false") return Value(name == "true");
    if (name == "null") return Value();
    if (name == "distance") return TreeExpression(Kind::Distance, {Target()});
    if (name == "angle") return TreeExpression(Kind::Angle, {Target()});

    TreeExpression variable;
    bool isCall = Take("(");
    // Brackets pass over variables, so a variable and an operation may share a name. Without them
    // a variable hides a field of that name.
    if (!isCall && FindVariable(name, variable)) return variable;
    std::vector<TreeExpression> arguments;
    if (isCall && !Take(")")) {
        do arguments.push_back(Or());
        while (Take(","));
        Expect(")");
    }
    if (!IsRegistered(name)) {
        Fail(isCall ? "no component has an operation '" + name + "'"
                    : "there is no variable, task, field or operation '" + name + "'");
    }
    // Added after the arguments were read, which may add members of their own: in "Has(Key)" Key
    // gets 0 and Has 1. Each mention has its own entry, with the line that Bind names in its
    // error.
    plan.members.push_back({name, isCall, line});
    return TreeExpression(Kind::Member, plan.members.size() - 1, std::move(arguments));
}

// In brackets, or the first variable that is an object.
TreeExpression TreeSyntax::Target() {
    if (Take("(")) {
        TreeExpression target = Or();
        Expect(")");
        return target;
    }
    // Looks at the tree's own variables only, so a global has to be named in brackets.
    for (size_t i = 0; i < plan.variables.Count(); ++i) {
        if (plan.variables.IsObject(i)) return TreeExpression(Kind::Variable, i);
    }
    Fail("to what? No variable of the tree is an object (null)");
}

// --- What the files use

bool TreeSyntax::ReadExpression(const Value& value, TreeExpression& out) {
    if (value.IsBool() || value.IsNumber()) {
        out = value;
        return true;
    }
    if (!value.IsText()) return reader.Expected("a number or a condition", value);
    try {
        Split(value);
        out = Or();
        // Without this, "a b" would pass as a. On false the result may already hold the part that
        // was read, so callers have to drop it.
        Expect("");
        return true;
    } catch (const SyntaxError& error) {
        reader.Mistake(value, "\"" + value.AsText() + "\": " + error.message);
        return false;
    }
}

bool TreeSyntax::ReadStatement(const Value& text, StatementNode& out) {
    try {
        Split(text);
        // "hp = hp - 1" stores the index of hp and parses from the third token on. Without an
        // assignment the target keeps its default and the whole text is the expression.
        if (tokens.size() > 2 && tokens[1].text == "=" && tokens[1].kind == Token::Kind::Sign) {
            TreeExpression variable;
            if (!FindVariable(tokens[0].text, variable)) {
                Fail("there is no variable '" + tokens[0].text + "'");
            }
            bool isOwn = variable.kind == Kind::Variable;
            out.target = isOwn ? StatementNode::Target::Variable : StatementNode::Target::Global;
            out.variable = variable.index;
            at = 2;
        }
        out.value = Or();
        Expect("");
        return true;
    } catch (const SyntaxError& error) {
        reader.Mistake(text, "\"" + text.AsText() + "\": " + error.message);
        return false;
    }
}
