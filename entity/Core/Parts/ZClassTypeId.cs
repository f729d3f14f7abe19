namespace Orvex.ZGame;

/// <summary>Numbers the classes of one family from 0 on, in the order in which they are first asked for.</summary>
public static class ZClassTypeId<TBase>
{
    internal static int CurId;
}

/// <inheritdoc cref="ZClassTypeId{TBase}"/>
public static class ZClassTypeId<TBase, TDerived> where TDerived : TBase
{
    public static int Id { get; } = ZClassTypeId<TBase>.CurId++;
}
