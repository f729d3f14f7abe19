using Cysharp.Text;
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>A column of numbers that rolls past, and stops with a chosen one in the middle.</summary>
public sealed class ZUiRollDot : VeltBehaviour, IWidget
{
    /// <summary>From the first place to the last.</summary>
    [SerializeField] Scenode[] zGos_ = [];

    /// <summary>The greatest number on the reel.</summary>
    [SerializeField] int maxNumber_ = 9;

    ZSdftText?[] zSdftTexts_ = [];

    /// <summary>How far each label is on its way over the places, and these: one more than labels, the first before all of them.</summary>
    float[] progress_ = [];
    Vector3[] aniPosV3_ = [];
    int downIndex_, numCount_, numbers;
    bool isAutoStop, isStopUpdatePos = true;
    ZVeltEventBool? onChangeEvent_;

    /// <summary>Places in a second.</summary>
    public float AniMoveSpeed = 3;

    public string DefaultName => "ZUiRollDot";
    public string ShortName => "RollDot";

    /// <summary>The reel has stopped.</summary>
    public ZVeltEventBool OnChangeEvent => onChangeEvent_ ??= new();

    public void Init()
    {
        if (zSdftTexts_.Length > 0 || zGos_.Length < 2)
            return;
        numbers = maxNumber_ + 1;
        zSdftTexts_ = Array.ConvertAll(zGos_, node => node.GetComponent<ZSdftText>());
        (progress_, aniPosV3_) = (new float[zGos_.Length], new Vector3[zGos_.Length + 1]);
        var (first, second) = (zGos_[0].Transform.LocalPosition.Y, zGos_[1].Transform.LocalPosition.Y);
        aniPosV3_[0] = new(0, 2 * first - second, 0);
        var start = Random.Shared.Next(numbers);
        for (var i = 0; i < zGos_.Length; i++)
        {
            (progress_[i], aniPosV3_[i + 1]) = (i, zGos_[i].Transform.LocalPosition);
            setText(i, start + zGos_.Length - 1 - i);
        }
        numCount_ = start + zGos_.Length;
    }

    public void UnInit()
    {
        // The next reel finds the places where the template has them.
        for (var i = 0; i < zSdftTexts_.Length; i++)
            if (zGos_[i])
                zGos_[i].Transform.LocalPosition = aniPosV3_[i + 1];
        (zSdftTexts_, isStopUpdatePos) = ([], true);
        onChangeEvent_?.RemoveAllListeners();
    }

    public void ClearAll() { }

    public void SetSpeed(int speed) => AniMoveSpeed = speed;

    public void Play() => (isAutoStop, isStopUpdatePos) = (false, false);

    /// <summary>As soon as the chosen number is in the middle.</summary>
    public void Stop() => isAutoStop = true;

    public void SetStopNum(int num)
    {
        var value = num + zGos_.Length - (zGos_.Length - 3) / 2;
        downIndex_ = (value > 0 ? value : maxNumber_ + 1 - value) % (maxNumber_ + 1);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => OnChangeEvent.AddListener(func, clear);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        if (isStopUpdatePos || zSdftTexts_.Length == 0)
            return;
        var step = Time.DeltaTime * AniMoveSpeed;
        for (var i = 0; i < zGos_.Length; i++)
        {
            progress_[i] += step;
            zGos_[i].Transform.LocalPosition = MovePosition(i);
        }
        if (isStopUpdatePos)
            Align();
    }

    /// <summary>The label that has come to the end rests there; the others have gone a little too far.</summary>
    void Align()
    {
        for (var i = 0; i < zGos_.Length; i++)
            if (progress_[i] >= 1)
                zGos_[i].Transform.LocalPosition = aniPosV3_[(int)(progress_[i] = MathF.Floor(progress_[i]))];
    }

    Vector3 MovePosition(int i)
    {
        var place = (int)progress_[i];
        if (place < zGos_.Length)
            return Vector3.Lerp(aniPosV3_[place], aniPosV3_[place + 1], progress_[i] - place);
        progress_[i] -= place;
        if (isAutoStop && (numCount_ + 1) % numbers == downIndex_)
        {
            isStopUpdatePos = true;
            OnChangeEvent.Invoke(true);
            return aniPosV3_[^1];
        }
        setText(i, numCount_++);
        return aniPosV3_[0];
    }

    void setText(int index, int num)
    {
        if (zSdftTexts_[index] is not { } label)
            return;
        using var text = ZString.CreateStringBuilder();
        text.Append(num % numbers);
        label.SetText(text.AsSpan());
    }
}
