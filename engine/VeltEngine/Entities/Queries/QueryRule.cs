/*
 * Names the tests that EntityQuery makes of a component type.
 */
namespace VeltEngine.Entities;

enum QueryRule { All, Any, None, Disabled, Present }
