using Sonvex;

namespace ZAdareIO;

/// <summary>Reads of one file that are done together, from its start to its end.</summary>
sealed unsafe class ReadBatch(ZAsyncIOHandler handler) : IThreadPoolWorkItem
{
    readonly List<ReadRequest> requests = new(4);

    public HoldingFile File => requests[0].Sound.File;

    public void Add(in ReadRequest request) => requests.Add(request);

    public void Execute()
    {
        requests.Sort(static (a, b) => a.TotalOffset.CompareTo(b.TotalOffset));
        foreach (var request in requests)
            handler.Finish(request, Read(request));
        requests.Clear();
        handler.Return(this);
    }

    /// <summary>A transfer that was cancelled in time counts as a success without data.</summary>
    static Result Read(in ReadRequest request)
    {
        if (!ZAsyncIOHandler.TryBegin(request.Transfer))
            return Result.Success;
        try
        {
            var rest = new Span<byte>((void*)request.Transfer->pBuffer, request.Length);
            for (var at = request.TotalOffset; rest.Length > 0;)
            {
                var read = RandomAccess.Read(request.Sound.File.Handle, rest, at);
                if (read == 0)
                    throw new EndOfStreamException($"{request.Sound.File.Path} ends at {at}.");
                at += read;
                rest = rest[read..];
            }
            return Result.Success;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "file read error");
            return Result.Fail;
        }
    }
}
