#pragma once

#include "engine/trees/TreeExpression.h"
#include "engine/trees/TreePlan.h"

class StatementNode;

// Reads the texts in a tree's file: conditions, numbers, calls and assignments. Mistakes are reported with
// their place; the results are false then.
class TreeSyntax {
public:
    TreeSyntax(TreePlan& plan, Reader& reader) : plan(plan), reader(reader) {}

    // A number, true, false or a text.
    bool ReadExpression(const Value& value, TreeExpression& out);
    // "Slash(3)", "distance < 6" or "IsStiff = false".
    bool ReadStatement(const Value& text, StatementNode& out);
    // Whether the text is the name of a variable, and nothing more.
    bool FindVariable(const std::string& name, TreeExpression& out) const;

private:
    struct Token {
        enum class Kind { Name, Number, Text, Sign, End } kind = Kind::End;
        std::string text;
    };
    using Kind = TreeExpression::Kind;

    void Split(const Value& text);
    bool Is(std::string_view text) const;   // the next token
    bool Take(std::string_view text);
    void Expect(std::string_view text);
    TreeExpression Or();
    TreeExpression And();
    TreeExpression Not();
    TreeExpression Comparison();
    TreeExpression Sum();
    TreeExpression Operand();
    TreeExpression Named(const std::string& name);
    TreeExpression Target();

    TreePlan& plan;
    Reader& reader;
    std::vector<Token> tokens;
    size_t at = 0;
    int line = 0;
};
