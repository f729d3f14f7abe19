namespace Orvex;

public static partial class ZLuaBinder
{
    /// <summary>The types of the engine and of packages, by the part that the registry names.</summary>
    static void RegisterLibrary(ScriptRegistry registry, string part)
    {
        switch (part)
        {
            case "engine":
                registry.Begin("VeltEngine");
                registry.Types("Component Transform Camera RectTransform Behaviour Scenode Texture Texture2D Renderer Animator CanvasGroup Rect SystemInfo TrackedReference DataAsset VeltBehaviour");
                registry.Types("Application Time Screen Display RenderSettings");
                registry.Types("CurveWrap TextAnchor");
                registry.Begin("UI");
                registry.Types("ContentSizeFitter AspectRatioFitter LayoutElement LayoutGroup LinearLayoutGroup HorizontalLayoutGroup VerticalLayoutGroup GridLayoutGroup");
                registry.Types("Selectable Button Graphic MaskableGraphic Dropdown Image InputField RawImage RectMask2D Scrollbar ScrollRect Slider Text Toggle ToggleGroup");
                registry.Delegates("ValidateInput");
                registry.End();
                registry.Begin("EventSystems");
                registry.Types("PointerEventData UIBehaviour BaseEventData");
                registry.End();
                registry.Begin("Events");
                registry.Delegates("VeltAction VeltAction_Orvex_ZUi_ZLoopScrollRectItem VeltAction_bool VeltAction_VeltEngine_Scenode_VeltEngine_EventSystems_PointerEventData");
                registry.Delegates("VeltAction_VeltEngine_Scenode_string VeltAction_float VeltAction_int VeltAction_string");
                registry.End();
                registry.End();
                break;
            case "asynchronous task library":
                registry.Begin("VeltEngine");
                registry.Types("FramePhase");
                registry.End();
                break;
            case "input mapping library":
                registry.Begin("Inputix");
                registry.Types("Player Controller Keyboard Mouse Joystick ControllerMap ControllerKind UpdateLoop ActionEventKind");
                registry.End();
                break;
            case "text renderer":
                registry.Begin("VeltEngine");
                registry.Begin("Sdft");
                registry.Types("SdfText SdfInputField SdfDropdown TextAlignment Overflow");
                registry.End();
                registry.End();
                break;
            case "dependency-injection container":
                registry.Begin("VeltEngine");
                registry.Begin("Container");
                registry.Types("IObjectResolver");
                registry.End();
                registry.End();
                break;
            case "System":
                registry.Types("Exception OperationCanceledException ArgumentException EventArgs");
                registry.Begin("Collections");
                registry.Begin("Generic");
                registry.Types("List_int List_string List_Orvex_Utility_DisplayScreenInfo List_Orvex_ZInput_IInputDevice List_Orvex_ZInput_InputActionBindingKeyContext List_Orvex_ZInput_InputActionBindingSingleContext List_Orvex_ZInput_ConflictBindingInfo List_Weftwright_Logic_NpcTalkFlowRes List_Weftwright_Logic_IEPFlowEvaluator List_Weftwright_Logic_QuestItemRes List_Weftwright_Logic_ProgressBarRes Dictionary_int_bool Dictionary_int_System_Collections_Generic_List_int");
                registry.End();
                registry.End();
                registry.Delegates("Action_VeltEngine_Transform_int_bool Action_string_System_Action_VeltEngine_Texture Action_VeltEngine_Texture Action_VeltEngine_Scenode_string");
                registry.Delegates("Action_VeltEngine_Scenode Action_VeltEngine_AnimationClip Action_VeltEngine_Vector3 Action_VeltEngine_EventSystems_PointerEventData");
                registry.Delegates("Action_VeltEngine_Sdft_TextInfo Action_Sonvex_CallbackType_Sonvex_CallbackInfo Predicate_Inputix_ElementMap Action_Inputix_ElementMap");
                registry.Delegates("Action_VeltEngine_Container_IContainerBuilder Action_System_Exception Action_nint_int");
                break;
            case "audio middleware callback manager":
                registry.Begin("Sonvex");
                registry.Begin("CallbackManager");
                registry.Delegates("BankCallback EventCallback");
                registry.End();
                registry.End();
                break;
            // The binding has no injection feature, and tweens take plain actions.
            case "script binding layer" or "tweening library":
                break;
            default:
                throw new InvalidOperationException($"the registry names an unknown library: {part}");
        }
    }
}
