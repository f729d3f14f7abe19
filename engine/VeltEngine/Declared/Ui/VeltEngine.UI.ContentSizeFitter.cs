/*
 * Layout controller for its own rectangle, with one overridable step for each axis.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class ContentSizeFitter : UIBehaviour, ILayoutSelfController { public virtual void SetLayoutHorizontal() { } public virtual void SetLayoutVertical() { } }
