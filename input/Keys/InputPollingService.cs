/*
 * Reads each watched key, axis and stick from InputDeviceService once per Update, compares it with
 * the state reported last and calls the listeners at once if it differs. Init fills three lists,
 * one for each kind of value, and the Add and Remove methods change them later. The getters answer
 * from the same stored states, so that whoever asks agrees with what the listeners were told. Keys
 * are handled first, then axes, then sticks. Failures are caught in two places: Read for the
 * devices and Tell for the listeners.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Compares all keys, axes and sticks that can be bound with the last frame, and reports what has changed.</summary>
public sealed class InputPollingService(InputDeviceService inputDeviceService) : ILifecycle, IUpdate
{
    /// <summary>An axis has to move farther to be reported; a return to the middle always is.</summary>
    internal const float AXIS_CHANGE_THRESHOLD = 0.05f;

    readonly List<IInputKeyListener> keyListeners_ = [];
    readonly List<IInputAxisListener> axisListeners_ = [];
    readonly List<Watched<bool>> monitoredKeys_ = [];
    readonly List<Watched<float>> monitoredAxes_ = [];
    readonly List<Watched<Vector2>> monitoredVector2s_ = [];

    /// <summary>
    /// A class, so that the entry Find returns is the one in the list: a State set on it is what
    /// the next frame compares with.
    /// </summary>
    sealed class Watched<T>(InputKey key)
    {
        public InputKey Key => key;

        /// <summary>What was reported last.</summary>
        public T? State;
    }

    public void Init()
    {
        foreach (var key in InputBindableElements.KeyBoardElements)
            AddMonitored(EInputDeviceType.Keyboard, (int)key, InputType.Button);
        foreach (var element in Enum.GetValues<MouseElement>())
            AddMonitored(EInputDeviceType.Mouse, (int)element, InputType.Button);
        // None and the axes are skipped, since an axis is watched by its value and not as a
        // button.
        foreach (var element in InputBindableElements.GamepadElements)
            if (element != GamepadElement.None && !InputBindableElements.IsGamepadAxisElement(element))
                AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Button);
        foreach (var element in InputBindableElements.MouseAxisElements)
            AddMonitored(EInputDeviceType.Mouse, (int)element, InputType.Axis);
        foreach (var element in InputBindableElements.GamepadAxisElements)
            AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Axis);
        foreach (var element in InputBindableElements.Gamepad2DAxisElements)
            AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Vector2);
        // What is held already is told in the first frame.
        monitoredKeys_.ForEach(static key => key.State = false);
        // Adding has just stored the real values, so they are set back to make a difference. An
        // axis at 0.8 is then told in the first Update with 0 as its previous value, while one at
        // 0.03 stays under the threshold and is not told.
        monitoredAxes_.ForEach(static axis => axis.State = 0);
        monitoredVector2s_.ForEach(static stick => stick.State = default);
    }

    /// <summary>
    /// Drops the listeners too, so they have to be added again for another Init.
    /// </summary>
    public void UnInit()
    {
        keyListeners_.Clear();
        axisListeners_.Clear();
        monitoredKeys_.Clear();
        monitoredAxes_.Clear();
        monitoredVector2s_.Clear();
    }

    public void AddKeyListener(IInputKeyListener listener)
    {
        if (!keyListeners_.Contains(listener))
            keyListeners_.Add(listener);
    }

    public void AddAxisListener(IInputAxisListener listener)
    {
        if (!axisListeners_.Contains(listener))
            axisListeners_.Add(listener);
    }

    public void RemoveKeyListener(IInputKeyListener listener) => keyListeners_.Remove(listener);
    public void RemoveAxisListener(IInputAxisListener listener) => axisListeners_.Remove(listener);

    // As they were told last; what nobody watches is asked of its device.
    public bool IsKeyPressed(InputKey key) => Find(monitoredKeys_, key) is { } known ? known.State : IsDown(key);
    /// <summary>
    /// A watched axis can lag behind its device by up to the threshold: if 0.50 was told and the
    /// device is at 0.53, this gives 0.50.
    /// </summary>
    public float GetAxisValue(InputKey axisKey) => Find(monitoredAxes_, axisKey) is { } known ? known.State : AxisOf(axisKey);
    public Vector2 GetVector2Value(InputKey vector2Key) => Find(monitoredVector2s_, vector2Key) is { } known ? known.State : StickOf(vector2Key);

    /// <summary>
    /// Runs over the live list, so no key may be added or removed while someone walks through it;
    /// GetPressedKeys gives a copy.
    /// </summary>
    public IEnumerable<InputKey> GetMonitoredKeys() => monitoredKeys_.Select(watched => watched.Key);
    public List<InputKey> GetPressedKeys() => [.. monitoredKeys_.Where(watched => watched.State).Select(watched => watched.Key)];

    /// <summary>Tells of a change at once, not in the next frame. A held one that nobody watches is watched from then on.</summary>
    public void RefreshKeyState(InputKey key)
    {
        var watched = Find(monitoredKeys_, key);
        // The new entry starts with State false, so Refresh finds a difference and tells the
        // press. An unwatched key that is up has nothing to tell and stays unwatched.
        if (watched == null && IsDown(key))
            monitoredKeys_.Add(watched = new(key));
        if (watched != null)
            Refresh(watched, Time.Now);
    }

    // What is held when it is added is not told, only its end.
    public void AddMonitoredKey(InputKey key) => Add(monitoredKeys_, key, IsKeyPressed);
    public void AddMonitoredAxis(InputKey axisKey) => Add(monitoredAxes_, axisKey, GetAxisValue);
    public void AddMonitoredVector2(InputKey vector2Key) => Add(monitoredVector2s_, vector2Key, GetVector2Value);
    /// <summary>
    /// Tells nothing: a key removed while it is held gives no key up, so whoever heard of the press
    /// has to end it.
    /// </summary>
    public void RemoveMonitoredKey(InputKey key) => Remove(monitoredKeys_, key);
    public void RemoveMonitoredAxis(InputKey axisKey) => Remove(monitoredAxes_, axisKey);
    public void RemoveMonitoredVector2(InputKey vector2Key) => Remove(monitoredVector2s_, vector2Key);

    public void AddMonitored(EInputDeviceType deviceType, int elementId, InputType kind)
    {
        var key = new InputKey(deviceType, elementId);
        // A kind other than these three adds nothing.
        switch (kind)
        {
            case InputType.Button: AddMonitoredKey(key); break;
            case InputType.Axis: AddMonitoredAxis(key); break;
            case InputType.Vector2: AddMonitoredVector2(key); break;
        }
    }

    public void AddMonitored(EInputDeviceType deviceType, IEnumerable<int>? elementIds, InputType kind) => AddMonitoredByKindResolver(deviceType, elementIds, _ => kind);

    /// <summary>
    /// Asks for the kind of each element, so one call can add buttons and axes together. Without a
    /// list or a resolver nothing is added.
    /// </summary>
    public void AddMonitoredByKindResolver(EInputDeviceType deviceType, IEnumerable<int>? elementIds, Func<int, InputType>? kindOf)
    {
        if (kindOf != null)
            foreach (var id in elementIds ?? [])
                AddMonitored(deviceType, id, kindOf(id));
    }

    public void RemoveMonitored(EInputDeviceType deviceType, int elementId, InputType kind)
    {
        var key = new InputKey(deviceType, elementId);
        switch (kind)
        {
            case InputType.Button: RemoveMonitoredKey(key); break;
            case InputType.Axis: RemoveMonitoredAxis(key); break;
            case InputType.Vector2: RemoveMonitoredVector2(key); break;
        }
    }

    public void RemoveMonitored(EInputDeviceType deviceType, IEnumerable<int>? elementIds, InputType kind)
    {
        foreach (var id in elementIds ?? [])
            RemoveMonitored(deviceType, id, kind);
    }

    public void Update(float deltaTime)
    {
        // Taken once, so that all changes found in this pass carry the same time.
        var now = Time.Now;
        // Who hears of one key may ask for another.
        for (var i = 0; i < monitoredKeys_.Count; i++)
            Refresh(monitoredKeys_[i], now);
        // The lists of axes and sticks must stay as they are while their listeners are told,
        // because foreach throws on a changed list; the loop over the keys goes by index and also
        // reaches keys added on the way.
        foreach (var axis in monitoredAxes_)
        {
            var value = AxisOf(axis.Key);
            // Compares with the value told last, not with the last frame, so slow movements add
            // up: after 0.50, 0.53 is held back and 0.56 is told. The second part lets the end
            // through: from 0.10 to 0.04 is told, and the step from 0.04 to 0 as well, though it
            // is under the threshold. Without it the axis would seem to stay at 0.04.
            if (MathF.Abs(value - axis.State) <= AXIS_CHANGE_THRESHOLD && !(ZMathExtension.FloatEquals(value, 0) && axis.State != 0))
                continue;
            var previous = axis.State;
            axis.State = value;
            // The change travels as a tuple, so that the lambda can be static and captures
            // nothing.
            Tell(axisListeners_, "axis changed", (axis.Key, value, previous, now), static (listener, change) => listener.OnAxisChanged(change.Key, change.value, change.previous, change.now));
        }
        foreach (var stick in monitoredVector2s_)
        {
            var value = StickOf(stick.Key);
            // Both sides are squared, which saves the root. A move by (0.03, 0.03) gives 0.0018,
            // less than 0.0025, and waits; one by (0.04, 0.04) gives 0.0032 and is told.
            if ((value - stick.State).SquaredLength <= AXIS_CHANGE_THRESHOLD * AXIS_CHANGE_THRESHOLD && !(value == Vector2.Zero && stick.State != Vector2.Zero))
                continue;
            var previous = stick.State;
            stick.State = value;
            Tell(axisListeners_, "vector2 changed", (stick.Key, value, previous, now), static (listener, change) => listener.OnVector2Changed(change.Key, change.value, change.previous, change.now));
        }
    }

    static void Add<T>(List<Watched<T>> monitored, InputKey key, Func<InputKey, T> read)
    {
        // The value is read before the entry is in the list, so IsKeyPressed, GetAxisValue and
        // GetVector2Value find nothing there and ask the device.
        if (Find(monitored, key) == null)
            monitored.Add(new(key) { State = read(key) });
    }

    static void Remove<T>(List<Watched<T>> monitored, InputKey key) => monitored.RemoveAll(known => known.Key == key);

    void Refresh(Watched<bool> key, float now)
    {
        var isDown = IsDown(key.Key);
        if (isDown == key.State)
            return;
        // Set before anyone is told, so that a listener that calls IsKeyPressed gets the new
        // state, and one that calls RefreshKeyState does not set off the same change again.
        key.State = isDown;
        if (isDown)
            Tell(keyListeners_, "key down", (key.Key, now), static (listener, change) => listener.OnKeyDown(change.Key, change.now));
        else
            Tell(keyListeners_, "key up", (key.Key, now), static (listener, change) => listener.OnKeyUp(change.Key, change.now));
    }

    /// <summary>One that fails does not keep the others from hearing of it.</summary>
    static void Tell<TListener, TChange>(List<TListener> listeners, string what, TChange change, Action<TListener, TChange> tell)
    {
        // A listener must not add or remove listeners of its own kind while it is told: the
        // changed list makes the foreach throw, outside the try.
        foreach (var listener in listeners)
            try
            {
                tell(listener, change);
            }
            catch (Exception e)
            {
                ZDebug.LogError($"Error in {what} listener: {e.Message}");
            }
    }

    static Watched<T>? Find<T>(List<Watched<T>> monitored, InputKey key)
    {
        foreach (var watched in monitored)
            if (watched.Key == key)
                return watched;
        return null;
    }

    /// <summary>
    /// If the device fails while a key is held, this gives false, so a release is told, and a new
    /// press once reading works again.
    /// </summary>
    bool IsDown(InputKey key) => Read(key, "key state", static (devices, key) => devices.GetButton(key.DeviceType, key.ElementId));
    float AxisOf(InputKey key) => Read(key, "axis value", static (devices, key) => devices.GetAxis(key.DeviceType, key.ElementId));

    /// <summary>
    /// A stick is put together from its two axes. Anything but the two gamepad sticks gives zero,
    /// so watching it reports nothing.
    /// </summary>
    Vector2 StickOf(InputKey key) => Read(key, "vector2 value", static (devices, key) => (key.DeviceType, (GamepadElement)key.ElementId) switch
    {
        (EInputDeviceType.Joystick, GamepadElement.LeftStick) => Both(devices, GamepadElement.LeftStickX, GamepadElement.LeftStickY),
        (EInputDeviceType.Joystick, GamepadElement.RightStick) => Both(devices, GamepadElement.RightStickX, GamepadElement.RightStickY),
        _ => default,
    });

    /// <summary>
    /// Both axes are read within one try of Read, so if either fails the whole stick counts as
    /// centred.
    /// </summary>
    static Vector2 Both(InputDeviceService devices, GamepadElement x, GamepadElement y) =>
        new(devices.GetAxis(EInputDeviceType.Joystick, (int)x), devices.GetAxis(EInputDeviceType.Joystick, (int)y));

    /// <summary>What fails counts as untouched, and does not keep the others from being read.</summary>
    T? Read<T>(InputKey key, string what, Func<InputDeviceService, InputKey, T> read)
    {
        try
        {
            return read(inputDeviceService, key);
        }
        catch (Exception e)
        {
            ZDebug.LogError($"Failed to get {what} for {key.DeviceType}:{key.ElementId} - {e.Message}");
            return default;
        }
    }
}
