namespace Quilmet.ZRpc;

/// <summary>A remote service as its caller sees it.</summary>
public interface IProxy
{
    IRpc GetRpc();

    ulong Uuid();

    string Name();

    /// <summary>Whether calls name the server's stub that answered last.</summary>
    bool IsAttachStub();

    void SetAttachStub(bool value);

    uint GetAttachStubId();

    void SetAttachStubId(uint stubId);

    void ClearStub();
}
