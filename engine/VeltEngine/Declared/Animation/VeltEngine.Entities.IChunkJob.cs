/*
 * Contract for work done chunk by chunk; the chunk is passed by in, so an implementation cannot
 * reassign it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public interface IChunkJob { void Execute(in Chunk chunk, int chunkIndex); }
