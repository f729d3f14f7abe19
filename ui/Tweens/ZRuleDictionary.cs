/*
 * Maps MotweenAnimType keys to PlayRule values, kept through ZRuleStorage.
 */
namespace Orvex.ZUi;

public sealed class ZRuleDictionary : StoredDictionary<MotweenAnimType, PlayRule, ZRuleStorage>;
