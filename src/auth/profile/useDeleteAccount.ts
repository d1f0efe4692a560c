import { useMutation } from '@tanstack/react-query';
import { api, fail } from '@/core/backend/api';

export const useDeleteAccount = () => useMutation({ mutationFn: deleteAccount });

export async function deleteAccount(): Promise<void> {
  const { error } = await api.DELETE('/v1/account');
  if (error) fail(error);
}
