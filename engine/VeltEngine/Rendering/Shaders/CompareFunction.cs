/*
 * Names comparisons from 1 up, so a zeroed value matches none.
 */
namespace VeltEngine;

public enum CompareFunction { Never = 1, Less = 2, Equal = 3, LessEqual = 4, Greater = 5, NotEqual = 6, GreaterEqual = 7, Always = 8 }
