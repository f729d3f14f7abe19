/*
 * Makes proxies for one service, which it identifies by uuid and name.
 */
namespace Quilmet.ZRpc;

public interface IProxyFactory
{
    ulong Uuid();

    string Name();

    IProxy Create();
}
