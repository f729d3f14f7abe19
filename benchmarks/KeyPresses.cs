/*
 * Sends raw key and mouse events through the whole input stack and counts the callbacks that come
 * out at its end. Both sides of the comparison are the same Hands class, with 90 keys against 30,
 * so the result shows how the cost grows with the number of keys. A Hands wires its own services
 * in its constructor and is its own source of files, from which the services load the
 * configuration. Each press then runs three frames and checks the count.
 */
using DAraz;
using Inputix;
using Orvex.AOT.ZDensepack;
using Orvex.Utility;
using Orvex.ZInput;
using VeltEngine;

namespace Benchmarks;

static class KeyPresses
{
    const int Many = 90, Few = 30;

    /// <summary>So many keys are pressed, held and let go at once, and each has somebody who listens.</summary>
    [Measure("input/deliver")]
    public static Result Deliver()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        new Scenode("devices").AddComponent<InputixManager>();
        var (ours, peer) = (new Hands(Many), new Hands(Few));
        return Result.Compare(ours.Press, peer.Press, 1);
    }

    sealed class Hands : IGameFiles
    {
        /// <summary>
        /// The index is also the action's id: action 7 is bound to elements[7]. Keys come first and
        /// mouse buttons after them, and a count must not exceed the length.
        /// </summary>
        static readonly InputEvent[] elements =
        [
            .. InputBindableElements.KeyBoardElements.Select(key => new InputEvent(InputKind.KeyDown, 0, (int)key, 0, 0)),
            .. Enumerable.Range((int)MouseElement.LeftButton, (int)MouseElement.ScrollWheel).Select(button => new InputEvent(InputKind.MouseDown, 0, button, 0, 0)),
        ];

        readonly InputDeviceService devices = new(new InputixInputDeviceFactory());
        readonly InputPollingService polling;
        readonly InputStateMachineService keys;
        readonly InputActionService actions;
        readonly InputConfiguration config;
        readonly int count;
        /// <summary>
        /// Raised by every callback and set back to zero by each Press.
        /// </summary>
        int heard;

        public Hands(int count)
        {
            this.count = count;
            var ids = Enumerable.Range(0, count).ToArray();
            // Must be set before the load below, since LoadTextAsync serializes this very object.
            config = new()
            {
                BehaviorSettings = new(),
                ActionDefines = [.. ids.Select(id => new InputActionDefinition { ActionId = id })],
                ControlSchemes = [new() { Id = InputControlSchemeIds.Play, ActionBindings = [.. ids.Select(id => new InputActionBindings { ActionId = id, BindingGroup = [new() { Bindings = [BindingOf(elements[id])] }] })] }],
            };
            // The source is shared by all, and the second Hands replaces the first. That does no
            // harm to the first, whose load has ended within its own constructor.
            GameFiles.Source = this;
            var files = new InputSaveLoadService();
            // Waiting here does not block, because LoadTextAsync answers with a finished task.
            files.AsyncLoadDefault(ZCancelSource.Rent()).GetAwaiter().GetResult();
            var service = new InputConfigService(files);
            var (modifiers, schemes) = (new InputModifierService(service), new InputControlSchemeService(service));
            keys = new(modifiers, schemes, service);
            polling = new(devices);
            actions = new(service, schemes, modifiers, keys);
            // Sources start before those who read them, and the scheme is activated only when all
            // are ready.
            devices.Init();
            service.Init();
            schemes.Init();
            polling.Init();
            polling.AddKeyListener(keys);
            polling.AddAxisListener(keys);
            keys.Init();
            actions.Init();
            schemes.ActivateScheme(InputControlSchemeIds.Play);
            foreach (var id in ids)
                foreach (var kind in (ReadOnlySpan<EInputActionEventType>)[EInputActionEventType.ButtonJustPressed, EInputActionEventType.ButtonPressed, EInputActionEventType.ButtonJustReleased])
                    actions.GetAction(id)!.AddEventCallback(kind, _ => heard++);
            // An empty frame, so that the first Press starts from a state in which nothing is
            // held.
            Frame();
        }

        public void Press()
        {
            heard = 0;
            for (var i = 0; i < count; i++)
                Input.Push(elements[i]);
            // The first frame sees the keys go down, the second sees them still held.
            Frame();
            Frame();
            for (var i = 0; i < count; i++)
                Input.Push(elements[i] with { Kind = elements[i].Kind == InputKind.KeyDown ? InputKind.KeyUp : InputKind.MouseUp });
            Frame();
            // Four calls for a key over three frames: one just pressed, two pressed, one just
            // released. So 90 keys must give 360.
            if (heard != 4 * count)
                throw new InvalidOperationException($"{heard} events for {count} presses");
        }

        /// <summary>
        /// The order follows the data: raw events, devices, polling, key states, actions. Another
        /// order would let a stage work on the state of the frame before.
        /// </summary>
        void Frame()
        {
            Input.BeginFrame();
            InputixDevices.BeginFrame();
            devices.Update(0);
            polling.Update(0);
            keys.Update(0);
            actions.Update(0);
        }

        static InputBinding BindingOf(in InputEvent e) =>
            e.Kind == InputKind.KeyDown ? InputBinding.CreateKeyboard((KeyCode)e.Code) : InputBinding.CreateMouse((MouseElement)e.Code);

        public Stream? ReadStream(string fileName) => null;

        /// <summary>
        /// Whatever the address, the answer is the configuration, packed anew for each call.
        /// </summary>
        public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) =>
            VeltTask<LoadedText?>.FromResult(new LoadedText(ZDensepack.SerializeBrotli(config)));

        public void ReleaseText(LoadedText text) { }
    }
}
