using Quilmet.ZRpc;
using Zproto;

namespace World.Tests;

/// <summary>The message of a call, held for as long as anything in it is to be done.</summary>
sealed class HeldCall(IBufferMessage message) : IStubCall
{
    public bool IsDone { get; private set; }

    public IBufferMessage GetCallMsg() => message;
    public void MarkAutoRecycle() => IsDone = true;

    public void Recycle()
    {
        IsDone = true;
        message.Recycle();
    }

    public bool IsAutoRecycle() => IsDone;
    public ulong GetUuid() => 0;
    public uint GetMethodId() => 0;
    public long ConnUuid => 0;
    public ReadOnlySpan<byte> GetCallData() => default;
    public void OnRent() { }
    public void OnRecycle() { }
}
