/*
 * Scrolls the main or the mask texture of a renderer by writing tiling and offset into its
 * property block. UvAnimationAsset holds the settings and resolves the bound renderer;
 * CreatePlayable gives both to a UvAnimationBehaviour. Each update moves the offsets on from
 * last_time, in fixed steps after a longer gap, then writes them. A time that has not advanced
 * starts the sum again from the asset's first offsets.
 */
using Orvex.ZGame;
using QJX.TimeLine;
using VeltEngine;
using VeltEngine.Timeline;

namespace TimelineExtend;

/// <summary>Lets a texture pass over a surface.</summary>
public sealed class UvAnimationAsset : PlayableAsset
{
    /// <summary>The one that covers the surface instead of its colours.</summary>
    public bool isMask;
    public float tillingX = 1, tillingY = 1, offsetX, offsetY, speedLineX, speedLineY, curveBeginTime;
    /// <summary>
    /// Index 0 is X and 1 is Y. OnUpdate does nothing unless there are exactly two, because Move
    /// reads both.
    /// </summary>
    public bool[] speedCurveEnables = new bool[2];
    public KeyframeCurve? speedCurveX, speedCurveY;
    public ExposedReference<Renderer> rendererDataBind;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) =>
        ScriptPlayable.Create(g, new UvAnimationBehaviour { asset = this, renderer = rendererDataBind.Resolve(g.Resolver) });
}

/// <summary>Sums up its speed in steps of their own, so that no frame rate and no pause changes where the texture is.</summary>
public sealed class UvAnimationBehaviour : BasePlayableBehaviour
{
    /// <summary>
    /// Folded is a whole number, so that taking it away leaves the fraction of an offset, and so
    /// the place in a repeating texture, as it was.
    /// </summary>
    const float STEP = 0.033f, LongestGap = 30, Fold = 9, Folded = 8;

    static readonly int sShaderID_MainTexST = Shader.PropertyId("_MainTex_ST"), sShaderID_MaskTexST = Shader.PropertyId("_MaskTex_ST");

    public UvAnimationAsset? asset;
    public Renderer? renderer;
    float totalOffsetX, totalOffsetY, last_time;

    protected override void OnEnable() => Restart();

    protected override void OnUpdate(float currentTime, float deltaTime, Playable p, FrameInfo f)
    {
        if (asset is not { speedCurveEnables.Length: 2 } settings || !renderer)
            return;
        // An equal time counts as a restart too. last_time is then 0, so the gap below spans the
        // clip from its beginning.
        if (currentTime <= last_time)
            Restart();
        var gap = currentTime - last_time;
        // From 0 to 0.1 this makes three steps, to 0.099, and leaves 0.001. Shorter gaps, and
        // those of 30 seconds or more, take one move of deltaTime instead.
        if (gap is > STEP and < LongestGap)
            // What is left of a step waits for the next frame.
            for (; last_time + STEP <= currentTime; last_time += STEP)
                Move(settings, last_time + STEP, STEP);
        else
        {
            if (currentTime > 0)
                Move(settings, currentTime, deltaTime);
            last_time = currentTime;
        }
        // Keeps a long scroll from growing without end; a mask's offset is left unfolded.
        if (!settings.isMask)
            (totalOffsetX, totalOffsetY) = (Folding(totalOffsetX), Folding(totalOffsetY));
        var block = ZMaterialPropertyBlock.Rent();
        // Fetches what the renderer has first, so that other properties in the block are handed
        // back along with this one.
        renderer!.GetPropertyBlock(block.Mpb);
        block.Mpb.SetVector(settings.isMask ? sShaderID_MaskTexST : sShaderID_MainTexST, new(settings.tillingX, settings.tillingY, totalOffsetX, totalOffsetY));
        renderer.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    public override void OnPlayableDestroy(Playable p)
    {
        if (renderer)
            renderer!.SetPropertyBlock(null);
    }

    /// <summary>
    /// Without an asset the offsets start at 0.
    /// </summary>
    void Restart() => (totalOffsetX, totalOffsetY, last_time) = (asset?.offsetX ?? 0, asset?.offsetY ?? 0, 0);

    void Move(UvAnimationAsset settings, float time, float seconds)
    {
        totalOffsetX += seconds * Speed(0, settings.speedLineX, settings.speedCurveX);
        totalOffsetY += seconds * Speed(1, settings.speedLineY, settings.speedCurveY);

        // Before curveBeginTime, or without an enabled curve, the usual speed holds. With
        // curveBeginTime 1, a time of 1.5 reads the curve at 0.5.
        float Speed(int axis, float usual, KeyframeCurve? curve) => time >= settings.curveBeginTime && settings.speedCurveEnables[axis] && curve != null ? ClipCurves.Read(curve, time - settings.curveBeginTime) : usual;
    }

    /// <summary>
    /// Shifts once at most: 9.2 becomes 1.2 and -9.2 becomes -1.2, while 9 stays.
    /// </summary>
    static float Folding(float offset) => offset > Fold ? offset - Folded : offset < -Fold ? offset + Folded : offset;
}
