/*
 * Keeps one bar for each body and part. AddShowPartBlood finds it through ids or adds it under a
 * fresh number, then passes on the blood. Bodies in hidden have their bars at alpha 0, also those
 * added later, until they are shown again or removed.
 */
using Halvor;
using Halvor.Table;

namespace Orvex.Hud;

/// <summary>Small bars at single parts of a body that were hit. Those of one body go together.</summary>
public sealed class HudPartBloodRender() : HudRender<HudPartBloodRender, HudPartBlood>(EHudClass.EPartBlood)
{
    readonly Dictionary<(long Uuid, string Part), long> ids = [];
    readonly HashSet<long> hidden = [];
    long last;

    /// <param name="height">metres above the part</param>
    public void AddShowPartBlood(string partName, float nowHp, float maxHp, float height, long uuid, Func<string, Vector3> getPosFunc)
    {
        HudPartBlood bar;
        if (ids.TryGetValue((uuid, partName), out var id) && Get(id) is { } known)
        {
            // What is destroyed stays so.
            if (known.Blood <= 0)
                return;
            bar = known;
        }
        else
        {
            ids[(uuid, partName)] = ++last;
            var up = Vector3.Up * height;
            // HudPicture skips an element at the default place, so that value is passed on
            // untouched; with the height added it would be drawn near the world's origin.
            bar = Add<HudPartBlood>(last, () => getPosFunc(partName) is var place && place == default ? default : place + up);
            bar.SetAlpha(hidden.Contains(uuid) ? 0 : 255);
        }
        bar.Show(nowHp, maxHp, ZGlobalMgr<Global>.Instance.HideAfterShow);
    }

    public void IsShowPartBlood(long uuid, bool isShow)
    {
        // Add and Remove tell whether the set has changed, so a repeated call ends here.
        if (isShow ? !hidden.Remove(uuid) : !hidden.Add(uuid))
            return;
        foreach (var ((owner, _), id) in ids)
            if (owner == uuid)
                Get(id)?.SetAlpha(isShow ? 255 : 0);
    }

    public void RemoveAllPartBlood(long uuid)
    {
        hidden.Remove(uuid);
        // A .NET Dictionary may lose entries while it is enumerated, so the keys needn't be copied
        // first.
        foreach (var (part, id) in ids)
            if (part.Uuid == uuid)
            {
                Release(id);
                ids.Remove(part);
            }
    }

    protected override void OnFinished(long id)
    {
        foreach (var (part, known) in ids)
            if (known == id)
                ids.Remove(part);
    }
}
