/*
 * Buffer element of three Vector4 rows, twelve floats per matrix.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct SkinMatrix : IBufferElement { public Vector4 Row0, Row1, Row2; }
