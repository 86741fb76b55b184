#pragma once

/// How often the test program has asked for memory so far.
long allocations();
