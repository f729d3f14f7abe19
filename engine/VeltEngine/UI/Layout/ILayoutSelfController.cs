/*
 * Marks a controller that LayoutRebuilder runs before the other controllers on the same object.
 */
namespace VeltEngine.UI;

public interface ILayoutSelfController : ILayoutController { }
