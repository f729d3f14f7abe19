using Orvex.Hud;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>Many blows of one skill in a short time: their numbers fill the cells of a square, or stand in a row.</summary>
sealed class HudSpread
{
    static readonly Vector2[] cells = [new(0, 0), new(0, 1), new(0, -1), new(-1, 0), new(-1, 1), new(-1, -1), new(1, 0), new(1, 1), new(1, -1)];

    /// <summary>Since when, and the cells in use or the length of the row.</summary>
    readonly Dictionary<HitHudKey, (double Since, int Used)> begun = [];

    public void Clear() => begun.Clear();

    public Vector3 PlaceOf(in HudEventDamageData evt)
    {
        if (!evt.HudData.IsSquare && !evt.HudData.IsDir || HudMgr.Instance.GetHudMainCamera() is not { } camera)
            return evt.HitPos;
        var key = new HitHudKey(evt.AttackUuid, evt.SkillId);
        var known = begun.TryGetValue(key, out var found) && ZTimeUtils.FrameTime - found.Since <= evt.HudData.HudTime ? found : (Since: ZTimeUtils.FrameTime, Used: 0);
        var (settings, scale) = (HudSetting.Instance, HudMgr.Instance.ScreenScale);
        Vector2 aside;
        if (evt.HudData.IsSquare)
        {
            var cell = FreeCell(known.Used);
            known.Used |= 1 << cell;
            aside = cells[cell] * (evt.HudData.SquareSpacing * settings.HudNumberSquareSpacing);
        }
        else
            aside = (evt.HudData.HitHudPosRandomDir * known.Used++ + evt.HudData.HitHudPosOffset) * settings.HudNumberDirSpacing;
        begun[key] = known;
        var screen = camera.WorldToScreen(evt.HitPos);
        return camera.ScreenToWorld(screen + new Vector3(aside.X * scale.X, aside.Y * scale.Y, 0));
    }

    /// <summary>The middle first, then the others by chance.</summary>
    internal static int FreeCell(int used)
    {
        if (used == 0)
            return 0;
        var free = 0;
        for (var i = 1; i < cells.Length; i++)
            free += (used >> i & 1) == 0 ? 1 : 0;
        if (free == 0)
            return Random.Shared.Next(cells.Length);
        var wanted = Random.Shared.Next(free);
        for (var i = 1; ; i++)
            if ((used >> i & 1) == 0 && wanted-- == 0)
                return i;
    }
}
