#pragma once

/// Rotations for callers that store each component of a vector or quaternion in a separate variable.
class QuaternionUtil {
public:
    /// Converts the angles x, y and z (in degrees) to a quaternion, and stores it in x, y, z and w. Ignores the old w.
    static void Euler(float& x, float& y, float& z, float& w);
    /// Rotates the vector v by the quaternion q, and stores the result in v.
    static void MultiplyV3(float qx, float qy, float qz, float qw, float& vx, float& vy, float& vz);
};
