using System.Numerics;

namespace Orvex.ZGame;

/// <summary>What all shows of one class have in common.</summary>
public abstract partial class ZShowArchetype : LegacyComponentArchetype<ZShowComp>
{
    const int MostComponents = 64;

    /// <summary>The places of the components that play the hits which an entity takes.</summary>
    public List<int> BeAttackedComponentIndexList { get; } = [];

    /// <summary>A bit for each of these places.</summary>
    ulong beAttacked;

    /// <summary>Some components of the class do more than play, and want to know when a show begins and ends.</summary>
    public bool HasWatchfulComponents { get; private set; }

    public void RegComponent<T>(bool isSupportBeAttacked) where T : ZShowComp, new()
    {
        var index = Register<T>();
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, MostComponents);
        if (isSupportBeAttacked)
        {
            BeAttackedComponentIndexList.Add(index);
            beAttacked |= 1ul << index;
        }
        HasWatchfulComponents |= Overrides(nameof(ZShowComp.OnCreate)) || Overrides(nameof(ZShowComp.OnDestroy));

        static bool Overrides(string method) => typeof(T).GetMethod(method)!.DeclaringType != typeof(ZShowComp);
    }

    public ZShowComp[] AllocateComponents(ZShow show)
    {
        var components = CreateComponents();
        for (var i = 0; i < components.Length; i++)
            (components[i].Show, components[i].Place) = (show, i);
        return components;
    }

    /// <param name="isBeAttacked">the show plays nothing but hits that its entity takes, and uses no other components</param>
    public void OnCreate(ReadOnlySpan<ZShowComp> components, bool isBeAttacked)
    {
        for (int i = 0, count = CountUsed(isBeAttacked); i < count; i++)
            if (Used(components, i, isBeAttacked) is { IsValid: true } component)
                component.OnCreate();
    }

    /// <inheritdoc cref="OnCreate"/>
    /// <param name="playing">a bit for each place where something plays; more may begin meanwhile</param>
    public void Update(ReadOnlySpan<ZShowComp> components, bool isBeAttacked, in ulong playing, float deltaTime)
    {
        var used = isBeAttacked ? beAttacked : ulong.MaxValue;
        for (var left = playing & used; left != 0;)
        {
            var i = BitOperations.TrailingZeroCount(left);
            if (components[i].IsValid)
                components[i].Update(deltaTime);
            left = playing & used & ulong.MaxValue - 1 << i;
        }
    }

    /// <summary>Takes away what has ended.</summary>
    /// <inheritdoc cref="Update"/>
    public void CleanUpShowInfos(ReadOnlySpan<ZShowComp> components, bool isBeAttacked, ulong playing)
    {
        for (var left = isBeAttacked ? playing & beAttacked : playing; left != 0;)
        {
            var i = BitOperations.Log2(left);
            if (components[i].IsValid)
                components[i].TryCleanUpShowInfos();
            left ^= 1ul << i;
        }
    }

    /// <inheritdoc cref="OnCreate"/>
    public void OnPreDestroy(ReadOnlySpan<ZShowComp> components, bool isBeAttacked)
    {
        for (var i = CountUsed(isBeAttacked) - 1; i >= 0; i--)
            if (Used(components, i, isBeAttacked) is { IsValid: true } component)
                component.OnPreDestroy();
    }

    /// <inheritdoc cref="OnCreate"/>
    public void OnDestroy(ReadOnlySpan<ZShowComp> components, bool isBeAttacked)
    {
        for (var i = CountUsed(isBeAttacked) - 1; i >= 0; i--)
            if (Used(components, i, isBeAttacked) is { IsValid: true } component)
                component.OnDestroy();
    }

    public BeAttackedEnumerable EnumerateBeAttacked(ReadOnlySpan<ZShowComp> components) => new(components, BeAttackedComponentIndexList);

    int CountUsed(bool isBeAttacked) => isBeAttacked ? BeAttackedComponentIndexList.Count : ComponentCreators.Count;

    ZShowComp Used(ReadOnlySpan<ZShowComp> components, int i, bool isBeAttacked) =>
        components[isBeAttacked ? BeAttackedComponentIndexList[i] : i];
}
