/*
 * Ties a link to its run of shown characters for FindLink.
 */
namespace VeltEngine.Sdft;

public struct LinkInfo { public string Id, Text; public int FirstCharacter, Length; }
