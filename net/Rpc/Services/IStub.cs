namespace Quilmet.ZRpc;

/// <summary>A service that the servers notify.</summary>
public interface IStub
{
    IRpc GetRpc();

    uint GetStubId();

    ulong Uuid();

    string Name();

    void OnCreateStub();

    void OnCallStub(IStubCall call);
}
