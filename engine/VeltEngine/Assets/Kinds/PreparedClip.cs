/*
 * Decodes the clip's record once and hands it to the AnimationClip on creation.
 */
using MemoryPack;

namespace VeltEngine;

sealed class PreparedClip(ClipData data) : PreparedAsset
{
    public PreparedClip(ReadOnlySpan<byte> content) : this(MemoryPackSerializer.Deserialize<ClipData>(content)!) { }

    public override VeltObject Create() => new AnimationClip(data);
}
