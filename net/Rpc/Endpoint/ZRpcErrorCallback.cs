/*
 * Tells a listener which proxy's call of which method failed.
 */
namespace Quilmet.ZRpc;

public delegate void ZRpcErrorCallback(ZRpcError error, ulong proxyUuid, uint methodId);
