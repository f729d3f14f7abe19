namespace Orvex.ZGame;

/// <summary>Hides a body, or lets it fade.</summary>
public sealed class ZMaterialDisappearShowInfo : ZMaterialShowInfo<ZMaterialDisappearShowInfo>
{
    bool IsHidden => Look.materialType == EShowMaterialType.EDisappear;

    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZMaterialDisappearShowInfo), IsHidden ? 0 : Look.affectRangeFlag);
        if (IsHidden)
            ZEntityHelper.SetModelVisible(Host!, false, EVisibleSource.EDisappear);
        else
            // Whoever stands still updates some frames later.
            OnUpdate(0);
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (!IsHidden)
            ZEntityHelper.SetEntityAlpha(Host!, Look.affectRangeFlag, MathF.Max(0, Power), EModelAlphaSourceType.EDisappear);
    }

    protected override void OnStop()
    {
        if (!ShowHolders.Release(Host!, typeof(ZMaterialDisappearShowInfo), IsHidden ? 0 : Look.affectRangeFlag))
            return;
        if (IsHidden)
            ZEntityHelper.SetModelVisible(Host!, true, EVisibleSource.EDisappear);
        else
            ZEntityHelper.SetEntityAlpha(Host!, Look.affectRangeFlag, 1, EModelAlphaSourceType.EDisappear);
    }
}
