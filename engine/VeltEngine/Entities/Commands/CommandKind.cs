/*
 * Names the changes that CommandBuffer records and carries out in Run.
 */
namespace VeltEngine.Entities;

enum CommandKind { Create, Destroy, Add, Remove, Set, Enable, Disable, SetShared, ClearBuffer, Append }
