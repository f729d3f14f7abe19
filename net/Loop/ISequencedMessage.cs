namespace Quilmet.ZNet;

/// <summary>A numbered message that outlives its sending. Whoever keeps it gives it back.</summary>
public interface ISequencedMessage : IMessage
{
    uint GetSequence();

    void ManualRecycle();
}
