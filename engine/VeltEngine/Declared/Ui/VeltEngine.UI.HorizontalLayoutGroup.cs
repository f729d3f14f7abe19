/*
 * Concrete LinearLayoutGroup that adds no members; its behaviour is all inherited.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class HorizontalLayoutGroup : LinearLayoutGroup { }
