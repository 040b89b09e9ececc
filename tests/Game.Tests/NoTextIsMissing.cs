using NUnit.Framework.Interfaces;

[assembly: Zorvik.Tests.NoTextIsMissing]

namespace Zorvik.Tests;

/// <summary>A test fails when it has asked for a text that isn't there, whatever else it looks at.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class NoTextIsMissingAttribute : Attribute, ITestAction
{
    public ActionTargets Targets => ActionTargets.Test;

    public void BeforeTest(ITest test) => MissingTexts.Take();

    public void AfterTest(ITest test)
    {
        if (MissingTexts.Take() is { Count: > 0 } missing) throw new AssertionException(string.Join('\n', missing));
    }
}
