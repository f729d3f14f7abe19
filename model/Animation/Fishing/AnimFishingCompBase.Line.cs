/*
 * Draws the fishing line with two renderers made from one template, one along the rod and one from
 * its tip to the float. InitRod binds the points of the rod and starts the loading, LateUpdate
 * carries the points along through moveRodLine, and OnRodDestroy unbinds and releases. Loading is
 * asynchronous, so the renderers can be null at any call and the methods that show, move or paint
 * them have to accept that.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// The line runs along the rod, and from its tip to the float.
partial class AnimFishingCompBase
{
    const float FISH_ROD_LINE_WIDTH = 0.008f;
    const string FISHING_LINE_ADDR = "tmplets/fishing_line";

    static readonly Color fishingLineGreen = Of(6, 255, 104), fishingLineYellow = Of(240, 205, 13), fishingLineOrange = Of(246, 113, 14),
        fishingLineRed = Of(229, 10, 9), fishingLineDefault = Color.White;

    /// <summary>From the reel to the tip.</summary>
    static readonly string[] fishingLineBindPoints_ =
        ["ep_weapon_effect06_point", "ep_weapon_effect05_point", "ep_weapon_effect04_point", "ep_weapon_effect03_point", "ep_weapon_effect02_point"];

    /// <summary>
    /// Slot i belongs to bind point i, and the same i is the index that UpdateFishingLinePos
    /// receives.
    /// </summary>
    readonly BoneTransformBinder[] fishingLineBindBinders_ = new BoneTransformBinder[fishingLineBindPoints_.Length];
    readonly LoadTurns lineTurns_ = new();
    LineRenderer? rodLineRenderer_, rodLineFishRenderer_;
    Scenode? rodLine_, rodLineFish_;
    bool isLoaded_;

    public void ShowRodLineRenderer(bool isShow)
    {
        // Points are zeroed only on the change from hidden to shown; a repeated call leaves the
        // places that moveRodLine has set.
        if (rodLineRenderer_ is not { } line || line.Enabled == isShow)
            return;
        line.Enabled = isShow;
        if (isShow)
            for (var i = 0; i < line.PositionCount; i++)
                line.SetPosition(i, Vector3.Zero);
    }

    public void ShowRodLineFishRenderer(bool isShow) => rodLineFishRenderer_?.Enabled = isShow;

    public void UpdateFishingLinePos(Vector3 position, int index)
    {
        // The five bind points are shared out between two renderers: index 4, the tip, becomes the
        // start of the line to the float, and 0 to 3 go to the rod line, which has four points.
        if (index == fishingLineBindPoints_.Length - 1)
            rodLineFishRenderer_?.SetPosition(0, position);
        else if (rodLineRenderer_ is { } line && index < line.PositionCount)
            line.SetPosition(index, position);
    }

    /// <summary>Lets the far end follow the float.</summary>
    public void updateFishingLineFishPos()
    {
        ShowRodLineFishRenderer(true);
        rodLineFishRenderer_?.SetPosition(1, Model.GetModelFishingFishPos());
    }

    public void ResetRodLineColor() => Paint(fishingLineDefault);

    public void UpdateFishingLineColor(float tension)
    {
        // The thresholds are exclusive upper bounds and have to rise. With 30, 60, 90 and a fourth
        // entry, a tension of 60 is orange and 90 is red. A list of fewer than four entries leaves
        // the colour as it is.
        if (Global.FishingTensionGreen is [var green, var yellow, var orange, _, ..])
            Paint(tension < green ? fishingLineGreen : tension < yellow ? fishingLineYellow : tension < orange ? fishingLineOrange : fishingLineRed);
    }

    void bindFishingLineTransform()
    {
        // Needs rodGo_ to be set. A point that is not found is logged, and the others are still
        // bound.
        for (var i = 0; i < fishingLineBindPoints_.Length; i++)
            if (!rodGo_!.TryBindTransform(fishingLineBindPoints_[i], ref fishingLineBindBinders_[i]))
                ZDebug.LogError("没有找到鱼竿特效点:{0}", fishingLineBindPoints_[i]);
    }

    void unbindFishingLineTransform()
    {
        // Taken by reference, so that Unbind works on the elements of the array and not on copies.
        foreach (ref var binder in fishingLineBindBinders_.AsSpan())
            binder.Unbind();
    }

    void moveRodLine()
    {
        if (rodLine_ == null)
            return;
        for (var i = 0; i < fishingLineBindBinders_.Length; i++)
            UpdateFishingLinePos(fishingLineBindBinders_[i].Position, i);
    }

    async VeltTask createFishingLineAsync()
    {
        // isLoaded_ turns true only when both instances have been taken over, so it does not hold
        // back a call made while a load is still under way.
        if (!Model.GetModelFishingLineNeedCreate() || isLoaded_)
            return;
        var turn = lineTurns_.Begin();
        Scenode? rodLine = null, rodLineFish = null;
        try
        {
            rodLine = await ZResLoader.Instance.CreateInstanceAsync(FISHING_LINE_ADDR, turn.NewToken());
            rodLineFish = await ZResLoader.Instance.CreateInstanceAsync(FISHING_LINE_ADDR, turn.NewToken());
            // Half a line is of no use: unless both instances came and the turn still runs,
            // neither is taken and the finally block gives back what did arrive.
            if (rodLine != null && rodLineFish != null && !turn.IsOver)
                createFishingLine(ref rodLine, ref rodLineFish);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            // After a success both locals are null, because createFishingLine has taken the nodes
            // over. On every other way out they still hold what was loaded.
            ZResLoader.Instance.ReleaseInstance(ref rodLine);
            ZResLoader.Instance.ReleaseInstance(ref rodLineFish);
            lineTurns_.End(turn);
        }
    }

    /// <summary>
    /// Ownership moves through the ref parameters: the fields take the nodes and the caller's
    /// variables become null before any step that could throw. If a later step fails,
    /// destroyFishingLine still finds the nodes in the fields.
    /// </summary>
    void createFishingLine(ref Scenode? rodLine, ref Scenode? rodLineFish)
    {
        (rodLine_, rodLineFish_, rodLine, rodLineFish) = (rodLine, rodLineFish, null, null);
        rodLine_!.Transform.SetParent(null);
        rodLineFish_!.Transform.SetParent(null);
        (rodLineRenderer_, rodLineFishRenderer_) = (rodLine_.GetComponent<LineRenderer>()!, rodLineFish_.GetComponent<LineRenderer>()!);
        (rodLineRenderer_.PositionCount, rodLineFishRenderer_.PositionCount) = (fishingLineBindPoints_.Length - 1, 2);
        rodLineFishRenderer_.StartWidth = rodLineFishRenderer_.EndWidth = FISH_ROD_LINE_WIDTH;
        isLoaded_ = true;
        ResetRodLineColor();
        ShowRodLineRenderer(true);
        // The end to the float stays hidden until updateFishingLineFishPos gives it a place.
        ShowRodLineFishRenderer(false);
    }

    void destroyFishingLine()
    {
        // Turns end before the fields are released, since a load that finds its turn over returns
        // its instances itself and does not fill the fields again.
        lineTurns_.End();
        ZResLoader.Instance.ReleaseInstance(ref rodLine_);
        ZResLoader.Instance.ReleaseInstance(ref rodLineFish_);
        (rodLineRenderer_, rodLineFishRenderer_, isLoaded_) = (null, null, false);
    }

    void Paint(Color color)
    {
        if (rodLineRenderer_ is { } line)
            line.StartColor = line.EndColor = color;
        if (rodLineFishRenderer_ is { } end)
            end.StartColor = end.EndColor = color;
    }

    /// <summary>
    /// Takes channels from 0 to 255 and scales them to 0 to 1, so 255 becomes 1 and 6 about 0.024;
    /// the colour is opaque.
    /// </summary>
    static Color Of(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f, 1);
}
