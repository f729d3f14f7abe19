/*
 * Stores one PlayRule as a value for ZRuleDictionary.
 */
namespace Orvex.ZUi;

public sealed class ZRuleStorage : ValueStorage<PlayRule>;
