/*
 * Pairs a resident's number and name, as KeptHome lists them.
 */
namespace VexorServer.Keeping;

public sealed record KeptResident(long Id, string Name);
