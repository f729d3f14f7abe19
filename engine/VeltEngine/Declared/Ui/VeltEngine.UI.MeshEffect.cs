/*
 * Base for mesh effects; subclasses change the given mesh in place.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class MeshEffect : UIBehaviour { public abstract void ModifyMesh(UIMesh m); }
