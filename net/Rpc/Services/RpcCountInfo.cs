namespace Quilmet.ZRpc;

/// <summary>A method of a service.</summary>
public readonly record struct RpcCountInfo(ulong Uuid, uint MethodId);
