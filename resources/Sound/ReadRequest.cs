using Sonvex;

namespace ZAdareIO;

readonly unsafe struct ReadRequest(AsyncIOTransferInfo* transfer, SubFileInfo sound)
{
    public readonly AsyncIOTransferInfo* Transfer = transfer;
    public readonly SubFileInfo Sound = sound;
    public readonly long TotalOffset = (long)transfer->uFilePosition + sound.Offset;

    /// <summary>What is asked for and still lies in the sound.</summary>
    public int Length => (int)Math.Clamp(Sound.Size - (long)Transfer->uFilePosition, 0, Transfer->uRequestedSize);
}
