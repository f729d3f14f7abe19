namespace Orvex.ZGame;

/// <summary>Lets a model play another entry of its template in a state.</summary>
public struct AnimOverrideData
{
    public ulong Uuid;
    public EAnimStateType StateType;
    public int OriginState;
    public int OverrideIndex;

    public static ulong UuidSeed { get; private set; }

    /// <summary>A record with a number of its own.</summary>
    public static AnimOverrideData Get() => new() { Uuid = ++UuidSeed };
}
