namespace DAraz.Interface;

public interface IBuffer<T>
{
    /// <summary>Copies and consumes what fits into the destination, and returns how much that was.</summary>
    int Read(Span<T> dst);

    /// <summary>Copies what fits without consuming it.</summary>
    int Peek(Span<T> dst);

    int Write(ReadOnlySpan<T> src);

    int Remain();

    int Len();
}
