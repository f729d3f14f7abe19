namespace Sonvex;

/// <summary>Short sounds are plain 16-bit samples.</summary>
enum MediaCodec : byte { Pcm, Opus }
