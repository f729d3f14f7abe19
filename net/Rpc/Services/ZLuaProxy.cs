using System.Buffers;

namespace Quilmet.ZRpc;

/// <summary>A service whose methods scripts know. They read the replies' bytes themselves.</summary>
public sealed class ZLuaProxy : ZProxy
{
    ulong uuid_;
    string name_ = "";
    Dictionary<uint, int>? notReenterableMethods_;

    public void Init(ulong uuid, string name) => (uuid_, name_) = (uuid, name);

    public void InitRpc(IRpc rpc) => InitProxy(rpc);

    /// <summary>Methods of one record exclude each other while one of them is under way.</summary>
    public void SetReenterForbidden(uint methodId, int recordIndex) => (notReenterableMethods_ ??= []).Add(methodId, recordIndex);

    public override string Name() => name_;

    public override ulong Uuid() => uuid_;

    public override bool ReenterForbidden(uint methodId, out int recordIndex)
    {
        recordIndex = 0;
        return notReenterableMethods_?.TryGetValue(methodId, out recordIndex) == true;
    }

    public override bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out ReturnBody retBody) => throw new NotSupportedException();

    public override bool ForCs(uint methodId) => throw new NotSupportedException();

    public override bool ForLua(uint methodId) => throw new NotSupportedException();
}
