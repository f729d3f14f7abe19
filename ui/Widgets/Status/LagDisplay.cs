namespace Orvex.ZUi;

/// <summary>Tells developers how quickly the world's server answers.</summary>
public sealed class LagDisplay() : ZUiStatus(1)
{
    static readonly string[] lag10To990_ = [.. Enumerable.Range(0, 100).Select(i => $"lag: {i * 10}ms")];

    public ZSdftText? Lag;

    /// <summary>The first that is reached counts.</summary>
    [SerializeField] LagColor[]? useColors_ = null;

    protected override void Refresh() => Show(ServerLag.Now);

    internal void Show(int lag)
    {
        Lag!.text = lag10To990_[Math.Clamp(lag / 10, 0, lag10To990_.Length - 1)];
        foreach (var look in useColors_ ?? [])
            if (look.MinimumLag <= lag)
            {
                Lag.color = look.FontColor;
                return;
            }
    }
}
