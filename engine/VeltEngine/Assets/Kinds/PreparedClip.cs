using MemoryPack;

namespace VeltEngine;

sealed class PreparedClip(byte[] content) : PreparedAsset
{
    readonly ClipData data = MemoryPackSerializer.Deserialize<ClipData>(content)!;

    public override VeltObject Create() => new AnimationClip(data);
}
