namespace Orvex.ZGame;

/// <summary>What all shows of one class have in common.</summary>
public abstract partial class ZShowArchetype : LegacyComponentArchetype<ZShowComp>
{
    /// <summary>The places of the components that play the hits which an entity takes.</summary>
    public List<int> BeAttackedComponentIndexList { get; } = [];

    /// <summary>Some components of the class do more than play, and want to know when a show begins and ends.</summary>
    public bool HasWatchfulComponents { get; private set; }

    public void RegComponent<T>(bool isSupportBeAttacked) where T : ZShowComp, new()
    {
        var index = Register<T>();
        if (isSupportBeAttacked)
            BeAttackedComponentIndexList.Add(index);
        HasWatchfulComponents |= Overrides(nameof(ZShowComp.OnCreate)) || Overrides(nameof(ZShowComp.OnDestroy));

        static bool Overrides(string method) => typeof(T).GetMethod(method)!.DeclaringType != typeof(ZShowComp);
    }

    public ZShowComp[] AllocateComponents(ZShow show)
    {
        var components = CreateComponents();
        foreach (var component in components)
            component.Show = show;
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
    public void Update(ReadOnlySpan<ZShowComp> components, bool isBeAttacked, float deltaTime)
    {
        for (int i = 0, count = CountUsed(isBeAttacked); i < count; i++)
            if (Used(components, i, isBeAttacked) is { AllInfoCount: > 0, IsValid: true } component)
                component.Update(deltaTime);
    }

    /// <summary>Takes away what has ended.</summary>
    public void CleanUpShowInfos(ReadOnlySpan<ZShowComp> components, bool isBeAttacked)
    {
        for (var i = CountUsed(isBeAttacked) - 1; i >= 0; i--)
            if (Used(components, i, isBeAttacked) is { AllInfoCount: > 0, IsValid: true } component)
                component.TryCleanUpShowInfos();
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

    int CountUsed(bool isBeAttacked) => isBeAttacked ? BeAttackedComponentIndexList.Count : ComponentCreators.Count;

    ZShowComp Used(ReadOnlySpan<ZShowComp> components, int i, bool isBeAttacked) =>
        components[isBeAttacked ? BeAttackedComponentIndexList[i] : i];
}
