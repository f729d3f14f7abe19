namespace DAraz;

/// <summary>Names a value in a <see cref="GenArenaManaged{T}"/>, also from native data, as long as the value stays there.</summary>
public readonly record struct ArenaHandle(int Index, uint Version)
{
    public ulong ToUInt64() => (ulong)Version << 32 | (uint)Index;

    public static ArenaHandle FromUInt64(ulong handle) => new((int)handle, (uint)(handle >> 32));

    public override string ToString() => $"{Index}@{Version}";
}
