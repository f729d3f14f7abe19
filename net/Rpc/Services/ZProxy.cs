using System.Buffers;

namespace Quilmet.ZRpc;

public abstract class ZProxy : IProxy
{
    IRpc? rpc_;
    bool attachStub_;
    uint stubId_;

    // One bit for each record of methods that exclude each other.
    ulong enterRecords_;

    public void InitProxy(IRpc rpc) => rpc_ = rpc;

    public IRpc GetRpc() => rpc_!;

    public abstract string Name();

    public abstract ulong Uuid();

    public bool IsAttachStub() => attachStub_;

    public void SetAttachStub(bool value) => attachStub_ = value;

    public uint GetAttachStubId() => attachStub_ ? stubId_ : 0;

    public void SetAttachStubId(uint stubId) => stubId_ = stubId;

    public void ClearStub() => (attachStub_, stubId_) = (false, 0);

    /// <summary>Decodes a reply on the network thread. False when the method is not one of the proxy's calls.</summary>
    public abstract bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out ReturnBody retBody);

    /// <summary>Whether the proxy decodes the replies of the method itself.</summary>
    public abstract bool ForCs(uint methodId);

    /// <summary>Whether scripts call the method.</summary>
    public abstract bool ForLua(uint methodId);

    /// <summary>Whether the method must not be called again while one of its record is under way.</summary>
    public abstract bool ReenterForbidden(uint methodId, out int recordIndex);

    public bool GetEnterRecord(int recordIndex) => (enterRecords_ >> recordIndex & 1) != 0;

    public void SetEnterRecord(int recordIndex, bool enter)
    {
        var record = 1ul << recordIndex;
        enterRecords_ = enter ? enterRecords_ | record : enterRecords_ & ~record;
    }
}
