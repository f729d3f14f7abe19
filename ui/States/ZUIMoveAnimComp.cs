/*
 * Slides an object along its local X axis towards lower values and calls a Lua function on
 * arrival. PlayAnim must come after Awake, whose Init clears the flag that lets Update move the
 * object. The position is kept in a field, not read back from the transform, so Y and Z are set to
 * zero.
 */
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Moves its object to the left until it has passed a place.</summary>
public sealed class ZUIMoveAnimComp : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZUIMoveAnim";
    public const string SHORT_NAME = "UIMoveAnim";

    readonly ZVeltEvent onMoveEndFunc_ = new();
    float speed_, endX_;
    Vector3 curPosition_;
    bool isPlay_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() => (speed_, curPosition_, isPlay_) = (0, Vector3.Zero, false);

    public void UnInit() => ClearAll();

    public void ClearAll() { }

    /// <param name="speed">In units a second.</param>
    /// <param name="func">Called once on arrival.</param>
    public void PlayAnim(float startX, float endX, float speed, LuaFunction? func)
    {
        (endX_, speed_, curPosition_.X) = (endX, speed, startX);
        Transform.LocalPosition = curPosition_;
        // A play that is cut short by another never reports, as its function is dropped here.
        onMoveEndFunc_.RemoveAllListeners();
        onMoveEndFunc_.AddListener(func);
        isPlay_ = true;
    }

    protected override void Awake() => Init();

    protected override void Update()
    {
        if (!isPlay_)
            return;
        curPosition_.X -= speed_ * Time.DeltaTime;
        Transform.LocalPosition = curPosition_;
        // The end is not snapped to: at 10 units a frame from 25 to 0 the object comes to rest at
        // -5.
        if (endX_ < curPosition_.X)
            return;
        // Cleared before the call, so that a function which starts the next play is not undone.
        isPlay_ = false;
        onMoveEndFunc_.Invoke();
    }

    protected override void OnDestroy() => UnInit();
}
