namespace DAraz.Interface;

/// <summary>A writer that keeps bytes back until it is told that a whole message is in.</summary>
public interface IFlushable
{
    void Flush();
}
