/*
 * Pairs a script parameter's name with whether its entry has an isToken member.
 */
namespace Orvex.Development;

public readonly record struct MethodParamInfo(string ParamName, bool IsToken);
