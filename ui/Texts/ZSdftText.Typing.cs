using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

// A text that appears letter by letter, each fading in while the next ones begin.
partial class ZSdftText
{
    [SerializeField] bool openTypewrite_;
    [SerializeField] int outputSpeed_ = 10;
    [SerializeField] int fadeRange_ = 4;

    ZWidget? zWidget_;
    ZUIComp? zUIComp_;
    ZVeltEventInt? typerCompleteEvent_;
    float typeScale = 1, timer, interval;
    int headCharacterIndex;

    /// <summary>Number of the latest output: older ones that still wait give up.</summary>
    int output;

    public bool OpenTypewrite { get => openTypewrite_; set => openTypewrite_ = value; }

    /// <summary>Characters a second.</summary>
    public int OutputSpeed { get => outputSpeed_; set => outputSpeed_ = value; }

    /// <summary>The number of characters that fade in at the same time.</summary>
    public int FadeRange { get => fadeRange_; set => fadeRange_ = value; }

    public TypewriterState State { get; private set; }

    /// <param name="func">Gets the number of the state that the output ended in.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddTyperCompleteListener(LuaFunction? func, bool clear = true) => (typerCompleteEvent_ ??= new()).AddListener(func, clear);

    /// <summary>Applies to the present output only.</summary>
    public void SetTyperTimeScale(int scale)
    {
        typeScale = scale;
        interval = 1 / (typeScale * outputSpeed_);
    }

    /// <param name="preSecCount">Without a speed the text shows at once.</param>
    /// <param name="token">Cancels the output before it begins.</param>
    public void DoTextByPreSec(string endValue, int preSecCount, uint token)
    {
        ZUiRoot.Instance.UnregisterUpdater(this);
        openTypewrite_ = true;
        outputSpeed_ = preSecCount;
        FadeIn(endValue, token, ++output).Forget();
    }

    /// <summary>Takes about the time, but no longer than a second for each character.</summary>
    public void DoTextAnimByDuration(string endValue, float duration, uint token) =>
        DoTextByPreSec(endValue, duration <= 0 ? 0 : (int)Math.Clamp(CountCharacters(endValue) / duration, 1, int.MaxValue), token);

    async VeltTask FadeIn(string endValue, uint token, int number)
    {
        try
        {
            Show(false);
            await VeltTask.NextFrame();
            if (!IsWanted())
                return;
            text = endValue;
            ForceMeshUpdate();
            await VeltTask.NextFrame();
            if (!IsWanted())
                return;
            // Whoever has switched it off meanwhile wants to see everything.
            if (TextInfo.CharacterCount == 0 || outputSpeed_ <= 0 || !openTypewrite_)
            {
                Show(TextInfo.CharacterCount > 0);
                Finish(TypewriterState.Completed);
                return;
            }
            State = TypewriterState.Outputting;
            ForceMeshUpdate();
            for (var i = 0; i < TextInfo.CharacterCount; i++)
                SetAlpha(i, 0);
            UpdateVertexColors();
            (timer, headCharacterIndex, interval) = (0, 0, 1 / (typeScale * outputSpeed_));
            ZUiRoot.Instance.RegisterUpdater(this);
            await VeltTask.NextFrame();
            if (IsWanted())
                Show(true);
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }

        bool IsWanted() => this && initDirty_ && number == output && !ZCancelSource.IsCanceled(token);
    }

    public bool UpdateWidget(float deltaTime)
    {
        if (State != TypewriterState.Outputting || !openTypewrite_)
            return false;
        timer += deltaTime;
        var last = TextInfo.CharacterCount - 1;
        var fading = Math.Max(headCharacterIndex - fadeRange_ + 1, 0);
        // A slow frame brings several at once.
        var come = Math.Min((int)(timer / interval), last - headCharacterIndex);
        headCharacterIndex += come;
        timer -= come * interval;
        var isOpaque = true;
        for (var i = headCharacterIndex; i >= fading; i--)
        {
            var alpha = (byte)Math.Clamp((timer / interval + (headCharacterIndex - i)) / fadeRange_ * 255, 0, 255);
            if (SetAlpha(i, alpha))
                isOpaque &= alpha == 255;
        }
        for (var i = headCharacterIndex + 1; i <= last; i++)
            SetAlpha(i, 0);
        SetAlpha(0, 255);
        UpdateVertexColors();
        if (headCharacterIndex < last || timer < interval || !isOpaque)
            return false;
        Finish(TypewriterState.Completed);
        return true;
    }

    void StopTyping()
    {
        State = TypewriterState.Interrupted;
        openTypewrite_ = false;
        output++;
        ZUiRoot.Instance.UnregisterUpdater(this);
    }

    void Finish(TypewriterState state)
    {
        State = state;
        openTypewrite_ = false;
        typeScale = 1;
        typerCompleteEvent_?.Invoke((int)state);
    }

    /// <summary>Through whatever else shows and hides the object.</summary>
    void Show(bool visible)
    {
        zWidget_ = zWidget_ ? zWidget_ : GetComponent<ZWidget>();
        zUIComp_ = zUIComp_ ? zUIComp_ : GetComponent<ZUIComp>();
        zWidget_?.SetVisible(visible, true);
        zUIComp_?.SetVisible(visible, false);
    }

    /// <returns>False for characters without a shape.</returns>
    bool SetAlpha(int index, byte alpha)
    {
        if (index >= TextInfo.CharacterCount || !TextInfo.Characters[index].IsVisible)
            return false;
        ref readonly var character = ref TextInfo.Characters[index];
        ref readonly var mesh = ref TextInfo.Meshes[character.MaterialIndex];
        if (character.VertexIndex + 4 > mesh.VertexCount)
            return false;
        for (var i = 0; i < 4; i++)
            mesh.Colors[character.VertexIndex + i].A = alpha;
        return true;
    }
}
