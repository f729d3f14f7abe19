/*
 * Called on the selected object before submit and cancel, which Use holds back.
 */
namespace VeltEngine.EventSystems;

public interface IUpdateSelectedHandler : IUIEventHandler { void OnUpdateSelected(BaseEventData d); }
