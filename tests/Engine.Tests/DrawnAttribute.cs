using System.Runtime.InteropServices;
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace Zorvik.Tests;

/// <summary>The test looks at pictures. A machine without an OpenGL driver, which no desktop lacks, can't paint them and leaves it out.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
sealed class DrawnAttribute : NUnitAttribute, IApplyToTest
{
    static readonly bool hasDriver = !OperatingSystem.IsLinux() || NativeLibrary.TryLoad("libEGL.so.1", out _);

    public void ApplyToTest(Test test)
    {
        if (hasDriver) return;

        test.RunState = RunState.Ignored;
        test.Properties.Set(PropertyNames.SkipReason, "There is no OpenGL driver.");
    }
}
