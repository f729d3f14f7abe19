/*
 * Builds one floating number out of sprites and moves it until its time is up. Init makes the
 * parts in a fixed order, first backgrounds, then centre sprites, then the line of tags, side
 * sprites and digits, while width and nextDelay grow along the line. Only then does it place the
 * parts, because both sums must be complete. Update drives the parts and reports when all have
 * stopped. OnRecycle gives them back and clears what the next use would inherit.
 */
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>One number: its digits and what belongs to them, in parts that move by themselves.</summary>
public sealed class HudNumberEntry : IObjPooled
{
    const int TagGap = 2, BackHeight = 40;
    const float NearerToEye = 2;

    /// <summary>
    /// Backgrounds have to come first: Init tells them from the others by index alone.
    /// </summary>
    readonly List<HudNumberAnimEntry> animEntries_ = [];
    HudNumberAttrs? attrs;
    /// <summary>
    /// While the line is built, width is where its next sprite begins and nextDelay is the wait its
    /// next part gets.
    /// </summary>
    float currentDuration_, nextDelay, width;
    bool isTyping, isPreStopped;

    public long Number { get; private set; }

    /// <summary>Numbers of one group are added up.</summary>
    public int ParamId { get; private set; }
    public Vector3 WorldPos { get; private set; }

    public void Init(EHudNumberEffectType effectType, HudNumberAttrs attrs, in HudNumberParam number)
    {
        (this.attrs, Number, ParamId) = (attrs, number.Number, number.Param1);
        WorldPos = number.Pos + number.Offset;
        foreach (var back in attrs.BgSpriteAtts)
            AddPart(back, false).Push(back.SpriteOrFoldName, SizeOf(back), default);
        foreach (var sprite in attrs.OtherSpriteAtts)
            if (sprite.Type == HudNumberSpriteType.Center)
                AddPart(sprite, false).Push(sprite.SpriteOrFoldName, SizeOf(sprite), default);
        PushLine(number.Tag);
        // Has to follow PushLine, since the shift to the middle, the width of backgrounds and
        // reversed delays need the whole line.
        for (var i = 0; i < animEntries_.Count; i++)
            Place(animEntries_[i], i < attrs.BgSpriteAtts.Length, ScaleOf(effectType, Number), number);
    }

    /// <summary>As long as nobody has seen it.</summary>
    internal void MoveBy(Vector3 way)
    {
        // Both are moved: Update works out the anchor from this place, while the parts already
        // stand at an anchor that AreaAt reads before the next Update.
        WorldPos += way;
        foreach (var part in animEntries_)
            part.WorldPos += way;
    }

    /// <summary>What it will cover of the picture in so many seconds.</summary>
    internal Rect AreaAt(in HudView view, float later)
    {
        var area = default(Rect);
        // A width of 0 means that nothing is gathered yet; otherwise the empty area at the origin
        // would be counted in.
        foreach (var part in animEntries_)
            area = area.Width == 0 ? part.AreaAt(view, later) : area.Around(part.AreaAt(view, later));
        return area;
    }

    /// <param name="eye">the camera's place</param>
    /// <returns>whether its time is up</returns>
    public bool Update(float delta, Vector3 eye)
    {
        currentDuration_ += delta;
        var share = attrs!.DurationTime > 0 ? currentDuration_ / attrs.DurationTime : 1;
        // Without a curve digits don't wait, even if the kind has the typewriter set.
        var types = attrs.IsTypewriter && (attrs.TypewriterEnableCurve?.Evaluate(share) ?? 0) > 0;
        // Stays true if there are no parts, so an empty number ends at its first update.
        var isStopped = true;
        var anchor = AnchorFrom(eye);
        foreach (var part in animEntries_)
        {
            if (part.IsStopped)
                continue;
            // Only on a change, because SetTypewriter sets the part's clock anew. isTyping is
            // stored after the loop so that every running part hears of the change.
            if (types != isTyping)
                part.SetTypewriter(currentDuration_, types);
            part.WorldPos = anchor;
            part.Animate(delta, isPreStopped);
            isStopped &= part.IsStopped;
        }
        isTyping = types;
        return isStopped;
    }

    /// <summary>There are many: it keeps only a share of its time.</summary>
    public void SetPreStop() => isPreStopped = true;

    public void OnRent() { }

    public void OnRecycle()
    {
        foreach (var part in animEntries_)
            part.Recycle();
        animEntries_.Clear();
        (attrs, currentDuration_, nextDelay, width, isTyping, isPreStopped, Number, ParamId, WorldPos) = (null, 0, 0, 0, false, false, 0, 0, default);
    }

    public void Recycle() => ZObjectPool<HudNumberEntry>.Shared.Recycle(this);

    void PushLine(HudDamageTag tag)
    {
        var digits = attrs!.MainSpriteAtts;
        HudNumberAnimEntry? part = null;
        if (tag.IsBlock && attrs.BlockStr != "")
            PushTag(attrs.BlockStr);
        if (tag.IsLuck && attrs.LuckyStr != "")
            PushTag(attrs.LuckyStr);
        PushBeside(HudNumberSpriteType.Left);
        if (!attrs.IsNotContainNumber)
        {
            Span<char> text = stackalloc char[20];
            // long.MinValue has no positive counterpart and Math.Abs would throw, so it is raised
            // by one first. The sign is not drawn, and the longest result has 19 digits, which fit
            // into the 20 characters.
            Math.Abs(Math.Max(Number, -long.MaxValue)).TryFormat(text, out var length);
            foreach (var digit in text[..length])
            {
                // With the typewriter each digit is a part of its own and can wait. Otherwise all
                // digits share one part, the same one that holds the tags, if there are any.
                part = attrs.IsTypewriter || part == null ? AddPart(digits) : part;
                Append(part, DigitNames.Of(digits.SpriteOrFoldName, digit - '0'), SizeOf(digits), digits.SpriteGap);
            }
        }
        PushBeside(HudNumberSpriteType.Right);

        void PushTag(string sprite)
        {
            part = attrs.IsTypewriter || part == null ? AddPart(digits) : part;
            var size = HudSetting.Instance.NumberAttrsConfig?.TagIconSize ?? default;
            Append(part, sprite, new(size.X, size.Y), TagGap);
        }
    }

    void PushBeside(HudNumberSpriteType side)
    {
        foreach (var sprite in attrs!.OtherSpriteAtts)
            if (sprite.Type == side)
                Append(AddPart(sprite), sprite.SpriteOrFoldName, SizeOf(sprite), sprite.SpriteGap);
    }

    /// <summary>
    /// Puts the sprite at the present end of the line and moves that end on. Three digits 30 wide
    /// with a gap of 2 stand at 0, 32 and 64 and leave a width of 96, so the last gap counts too.
    /// </summary>
    void Append(HudNumberAnimEntry part, string sprite, Vector2 size, int gap) => width += part.Push(sprite, size, new(width, 0)) + gap;

    /// <param name="isInLine">it may have to wait for its turn</param>
    HudNumberAnimEntry AddPart(HudNumberSpriteAttr sprite, bool isInLine = true)
    {
        var part = ZObjectPool<HudNumberAnimEntry>.Shared.Rent();
        part.HudBaseMesh = HudRenderMgr.Instance.GetMesh(EHudClass.ENumber);
        part.Init(attrs!, sprite, nextDelay);
        // Raised after Init has taken the old value: with an interval of 0.1 the parts wait 0,
        // 0.1, 0.2 and so on. Backgrounds and centre sprites don't use up a turn.
        if (isInLine && attrs!.IsTypewriter)
            nextDelay += attrs.TypewriterInterval;
        animEntries_.Add(part);
        return part;
    }

    /// <summary>Centres the line. Backgrounds are as wide as it is.</summary>
    void Place(HudNumberAnimEntry part, bool isBack, float scale, in HudNumberParam number)
    {
        // A background has just one quad, number 0. It is resized before Start shifts it by half
        // the width together with the rest.
        if (isBack)
            part.SetSprite(0, part.ContentAt(0).SpriteName!, (int)width, BackHeight);
        // A flashback turns the order round, as Start subtracts each delay from the sum: waits of
        // 0, 0.1 and 0.2 with a sum of 0.3 become 0.3, 0.2 and 0.1.
        part.Start(scale, -0.5f * width, attrs!.IsFlashback ? nextDelay : null, number);
        part.WorldPos = AnchorFrom(HudMgr.Instance.GetHudMainCamera()?.Transform.Position ?? WorldPos);
    }

    /// <summary>Before the body, and a little to its side.</summary>
    Vector3 AnchorFrom(Vector3 eye)
    {
        var way = (eye - WorldPos).Normalized;
        var anchor = WorldPos + NearerToEye * way;
        // The vector is the way to the eye, laid flat and turned by a right angle: (0, 0, 1) gives
        // (-1, 0, 0). It is normalized again so that a steep view doesn't shorten the step aside.
        return HudSetting.Instance.NumberAttrsConfig is { NumberOffset: not 0 and var aside } ? anchor + new Vector3(-way.Z, 0, way.X).Normalized * aside : anchor;
    }

    /// <summary>
    /// The sprite's own size goes before that of the kind, and that before the common one.
    /// </summary>
    Vector2 SizeOf(HudNumberSpriteAttr sprite) =>
        sprite.Size != default ? sprite.Size : attrs!.HudSize != default ? attrs.HudSize : HudSetting.Instance.NumberAttrsConfig?.HudNumberSize ?? default;

    /// <summary>Heavier blows have larger numbers. The first row is for all that is no damage.</summary>
    internal static float ScaleOf(EHudNumberEffectType type, long number)
    {
        var sizes = ZGlobalMgr<Global>.Instance.HudSize;
        if (sizes.Length == 0)
            return 1;
        // Depends on the order of the enum: whatever lies between these two values counts as
        // damage.
        if (sizes.Length == 1 || type is < EHudNumberEffectType.EPhysicalDamage or > EHudNumberEffectType.EMagicCritDamage)
            return sizes[0][2];
        var best = 1;
        // The last row whose first column doesn't exceed the number wins, so rows must ascend.
        // With 0, 1000 and 5000 in rows 1 to 3, 1200 takes row 2. Row 1 also serves numbers below
        // its own bound.
        for (var row = 1; row < sizes.Length; row++)
            if (sizes[row][0] <= number)
                best = row;
        return sizes[best][2];
    }
}
