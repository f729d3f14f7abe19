namespace Orvex.Development;

/// <summary>A method as scripts call it.</summary>
public sealed record LuaMethodInfo(string ProxyName, string Name, string Ret, IReadOnlyList<MethodParamInfo> Params);
