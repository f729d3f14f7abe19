using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Tells scripts which keys go down next, once for each time that they ask.</summary>
public sealed class ZInputCheck : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZInputCheck";
    public const string SHORT_NAME = "InputCheck";

    /// <summary>With mouse buttons, by number.</summary>
    static readonly KeyCode[] sAllKeys_ = Enum.GetValues<KeyCode>();

    bool isChecking_;
    ZVeltEventInt? onAnyKeyInput_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void StartCheck() => isChecking_ = true;

    public void StopCheck() => isChecking_ = false;

    /// <param name="func">Gets the number of each key that went down in the same frame.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onAnyKeyInput_ ??= new()).AddListener(func, clear);

    public void RemoveAllListeners() => onAnyKeyInput_?.RemoveAllListeners();

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll()
    {
        isChecking_ = false;
        RemoveAllListeners();
    }

    protected override void Update()
    {
        if (!isChecking_ || !Input.AnyKeyDown)
            return;
        // A listener may ask for the next key at once.
        isChecking_ = false;
        foreach (var key in sAllKeys_)
            if (Input.GetKeyDown(key))
                onAnyKeyInput_?.Invoke((int)key);
    }

    protected override void OnDestroy() => UnInit();
}
