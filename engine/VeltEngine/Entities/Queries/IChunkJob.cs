namespace VeltEngine.Entities;

/// <summary>Work on the entities of a query, chunk by chunk, on several threads. It may change what the visited entities hold.</summary>
public interface IChunkJob
{
    void Execute(in Chunk chunk, int chunkIndex);
}
