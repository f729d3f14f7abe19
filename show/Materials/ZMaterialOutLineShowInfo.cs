using DAraz;

namespace Orvex.ZGame;

/// <summary>An edge of light. Each body keeps a place for it, whenever that body comes.</summary>
public sealed class ZMaterialOutLineShowInfo : ZMaterialShowInfo<ZMaterialOutLineShowInfo>
{
    const int NoPlace = -1;

    /// <summary>Many may strike the same body at once, again and again: each show is named only once.</summary>
    static readonly HashSet<long> reported_ = [];

    readonly List<(long Model, int Place)> places_ = [];
    bool error_;

    protected override void OnUpdate(float deltaTime)
    {
        if (error_ || Host is not { } host)
            return;
        var mask = RenderMask;
        var outline = new ModelOutlineData
        {
            IsMix = Look.isMix, Power = Power, Power2 = Look.power2, Power3 = Look.power3, Color = Look.colour, Color2 = Look.colour2,
            FresnelMode = Look.fresnelMode, FresnelWidth = Look.fresnelWidth, Weight = Look.weight, IsInit = true,
        };
        foreach (var model in ZEntityHelper.GetModeListByBelongFlags(host, Belong))
        {
            var known = getDataIndex(model.Uuid);
            var place = model.SetAttrModelOutline(mask, outline, known, known != NoPlace);
            if (isError(place))
            {
                error_ = true;
                showError(host, place);
                return;
            }
            if (known == NoPlace)
                places_.Add((model.Uuid, place));
        }
    }

    protected override void OnStop()
    {
        if (Host is { } host)
            foreach (var model in ZEntityHelper.GetModeListByBelongFlags(host, Belong))
                if (getDataIndex(model.Uuid) is var place and not NoPlace)
                    model.SetAttrModelOutlineRemove(RenderMask, place);
        places_.Clear();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        places_.Clear();
        error_ = false;
    }

    int getDataIndex(long modelUuid)
    {
        foreach (var (model, place) in places_)
            if (model == modelUuid)
                return place;
        return NoPlace;
    }

    static bool isError(int place) => place == NoPlace;

    void showError(ZEntity host, int place)
    {
        if (reported_.Add(ShowId))
            ZDebug.LogError(string.Format("请策划检查配置，边缘光轨道同时堆叠数量过多，当前轨道被忽略，EntBaseId:{0} EntId:{1} Source:{2} ShowId:{3} CategoryId:{4} renderMask:{5} 预占位:{6}",
            host.BaseId, host.EntId, ShowComp!.Show.Source, ShowId, CategoryId, RenderMask, place));
    }
}
