/*
 * Makes stubs for one service, which it identifies by uuid and name.
 */
namespace Quilmet.ZRpc;

public interface IStubFactory
{
    ulong Uuid();

    string Name();

    IStub Create();
}
