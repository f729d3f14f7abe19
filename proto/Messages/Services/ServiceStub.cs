using System.Buffers;
using DAraz;
using Quilmet.ZRpc;
using Zproto;

namespace Zservice;

/// <summary>How the stubs of all services decode notifications and hand them on.</summary>
public abstract class ServiceStub : ZStub
{
    public abstract string GetMethodName(uint methodId);

    public override bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out IBufferMessage? pbMsg)
    {
        pbMsg = RentRequest(methodId);
        if (pbMsg == null)
            return false;
        try
        {
            pbMsg.MergeFrom(payload, ParseOptions.TakeBytesSliceIfPossible);
            return true;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "Unmarshal Exception, methodId={0}, err={1}", methodId, e.Message);
            pbMsg.Recycle();
            pbMsg = null;
            throw;
        }
    }

    public override void OnCallStub(IStubCall call)
    {
        try
        {
            Dispatch(call);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "call error, name={0}, err={1}", GetMethodName(call.GetMethodId()), e.Message);
        }
    }

    /// <summary>An empty message for the method, or null when it has none.</summary>
    protected abstract IBufferMessage? RentRequest(uint methodId);

    /// <summary>Calls the handler, then publishes the event with what the handler left in the message.</summary>
    protected abstract void Dispatch(IStubCall call);
}
