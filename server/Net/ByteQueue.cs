namespace VexorServer.Net;

/// <summary>Bytes that wait: new ones come in at the end, and they leave at the front.</summary>
sealed class ByteQueue
{
    byte[] bytes = new byte[4096];
    int front, end;

    public int Count => end - front;

    public ReadOnlySpan<byte> Waiting => bytes.AsSpan(front, Count);

    public void Add(ReadOnlySpan<byte> more)
    {
        if (end + more.Length > bytes.Length)
        {
            // Whatever is moved has at least as much room behind it then.
            var room = (Count + more.Length) * 2 <= bytes.Length ? bytes : new byte[(Count + more.Length) * 2];
            Waiting.CopyTo(room);
            (bytes, front, end) = (room, 0, Count);
        }
        more.CopyTo(bytes.AsSpan(end));
        end += more.Length;
    }

    public void Remove(int count)
    {
        front += count;
        if (front == end)
            front = end = 0;
    }
}
