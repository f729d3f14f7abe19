/*
 * Marks a controller that places its children, so LayoutRebuilder climbs from a marked child to
 * it.
 */
namespace VeltEngine.UI;

public interface ILayoutGroup : ILayoutController { }
