#pragma once

/// Rotations for callers that store vectors and quaternions as single numbers. The results replace the arguments.
class QuaternionUtil {
public:
    /// Replaces the angles x, y, z (degrees) and w by the quaternion of those angles.
    static void Euler(float& x, float& y, float& z, float& w);
    /// Rotates the vector v by the quaternion q.
    static void MultiplyV3(float qx, float qy, float qz, float qw, float& vx, float& vy, float& vz);
};
