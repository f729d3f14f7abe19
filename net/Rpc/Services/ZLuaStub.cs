/*
 * Forwards stub creation and notifications to the callbacks that Init stores. Init has to run
 * before InitStub, which calls OnCreateStub at once and would find no callback. Payloads are not
 * decoded here: the handler reads GetCallData.
 */
using System.Buffers;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A service whose notifications scripts handle. They read the bytes themselves.</summary>
public sealed class ZLuaStub : ZStub
{
    ulong uuid_;
    string name_ = "";
    Action? onCreateStub_;
    Action<IStubCall>? onCallStub_;

    public void Init(ulong uuid, string name, Action? onCreateStub, Action<IStubCall>? onCallStub) =>
        (uuid_, name_, onCreateStub_, onCallStub_) = (uuid, name, onCreateStub, onCallStub);

    public override ulong Uuid() => uuid_;

    public override string Name() => name_;

    public override void OnCreateStub() => onCreateStub_?.Invoke();

    /// <summary>
    /// Without a callback the notification is dropped silently.
    /// </summary>
    public override void OnCallStub(IStubCall call) => onCallStub_?.Invoke(call);

    /// <summary>
    /// This and the two queries below have no answer here, so a caller must tell script stubs apart
    /// before asking.
    /// </summary>
    public override bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out IBufferMessage? pbMsg) => throw new NotSupportedException();

    public override bool ForCs(uint methodId) => throw new NotSupportedException();

    public override bool ForLua(uint methodId) => throw new NotSupportedException();
}
